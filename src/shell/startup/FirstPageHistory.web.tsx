import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

type Place = { stale?: boolean; index?: number; routes: { name: string; state?: Place }[] };

/** Behind its guard a page takes its place late. Until then the state ends at the guard's group, which is no page. */
function isAtPage({ stale, index = 0, routes }: Place): boolean {
  const route = routes[index];
  if (stale !== false || !route) return false;
  return route.state ? isAtPage(route.state) : !route.name.startsWith('(');
}

/**
 * Stands after the stack. The browser's history remembers with each page the state that led to it, but of the first
 * page only its address: on the way back it would be built anew, without what was typed in it. Any change of state,
 * even to the same, has it remembered whole.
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
