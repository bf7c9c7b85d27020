import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

type NavigationState = { stale?: boolean; index?: number; routes: { name: string; state?: NavigationState }[] };

/** A guarded page mounts late. Until then the state ends at its route group, such as "(member)". */
function isAtPage({ stale, index = 0, routes }: NavigationState): boolean {
  const route = routes[index];
  if (stale !== false || !route) return false;
  return route.state ? isAtPage(route.state) : !route.name.startsWith('(');
}

/**
 * Saves the first page's navigation state in the browser's history, by resetting it to an equal state; must be rendered
 * after the stack. The router saves only the URL of that page, so going back would remount it and lose what was typed.
 */
export function FirstPageHistory() {
  const navigation = useNavigationContainerRef();
  useEffect(() => {
    let timer = setTimeout(rememberOnceThere);
    const stopListening = navigation.addListener('state', () => {
      clearTimeout(timer);
      timer = setTimeout(rememberOnceThere);
    });
    const stop = () => {
      clearTimeout(timer);
      stopListening();
    };

    function rememberOnceThere() {
      if (!navigation.isReady() || !isAtPage(navigation.getRootState())) return;
      stop();
      navigation.dispatch((state) => ({ type: 'RESET', payload: { ...state } }));
    }
    return stop;
  }, [navigation]);
  return null;
}
