import { useRouter } from 'expo-router';
import { useMobileRouteSnapshot } from './RouteStateProvider';

/** Goes back, or home from a page that a notification or an address has opened and that has nothing behind it. */
export function useWayBack() {
  const router = useRouter();
  const { specialistAccess } = useMobileRouteSnapshot();
  return () => {
    if (router.canGoBack()) router.back();
    else if (specialistAccess.coach === 'granted') router.replace('/coach');
    else if (specialistAccess.physician === 'granted') router.replace('/physician');
    else router.replace('/');
  };
}
