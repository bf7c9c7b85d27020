import { useRouter } from 'expo-router';
import { useMobileRouteSnapshot } from './RouteStateProvider';
import { specialistRoleNames, specialistRoles } from './specialistRoles';

/** Goes back, or home from a page that a notification or an address has opened and that has nothing behind it. */
export function useWayBack() {
  const router = useRouter();
  const { specialistAccess } = useMobileRouteSnapshot();
  return () => {
    if (router.canGoBack()) return router.back();
    const role = specialistRoleNames.find((name) => specialistAccess[name] === 'granted');
    router.replace(role ? specialistRoles[role].desk : '/');
  };
}
