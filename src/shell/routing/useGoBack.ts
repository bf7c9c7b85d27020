import { useRouter } from 'expo-router';
import { useMobileRouteSnapshot } from './RouteStateProvider';
import { specialistRoleNames, specialistRoles } from './specialistRoles';

/** Goes back. Without history, as after a notification or a link, it opens the specialist's desk or the start page. */
export function useGoBack() {
  const router = useRouter();
  const { specialistAccess } = useMobileRouteSnapshot();
  return () => {
    if (router.canGoBack()) return router.back();
    const role = specialistRoleNames.find((name) => specialistAccess[name] === 'granted');
    router.replace(role ? specialistRoles[role].desk : '/');
  };
}
