import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

/**
 * Stands after the stack. The browser's history remembers with each page the state that led to it, but of the first
 * page only its address: on the way back it would be built anew, without what was typed in it. Any change of state,
 * even to the same, has it remembered whole.
 */
export function FirstPageHistory() {
  const navigation = useNavigationContainerRef();
  useEffect(() => {
    const timer = setTimeout(() => {
      if (navigation.isReady()) navigation.dispatch((state) => ({ type: 'RESET', payload: { ...state } }));
    });
    return () => clearTimeout(timer);
  }, [navigation]);
  return null;
}
