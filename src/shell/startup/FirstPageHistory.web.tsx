import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

type NavigationState = { stale?: boolean; index?: number; routes: { name: string; state?: NavigationState }[] };

/** Whether a page is open, and not only its route group, such as "(member)". */
function isAtPage({ stale, index = 0, routes }: NavigationState): boolean {
  const route = routes[index];
  if (stale !== false || !route) return false;
  return route.state ? isAtPage(route.state) : !route.name.startsWith('(');
}

/** Makes the browser's Back button return to the first page as it was left. Must be rendered after the stack. */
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
      // Without this reset, the router saves only the page's URL. Going back would then lose what was typed.
      navigation.dispatch((state) => ({ type: 'RESET', payload: { ...state } }));
    }
    return stop;
  }, [navigation]);
  return null;
}
