import { useIsFocused } from 'expo-router';
import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

/** False while another screen covers this one or the app is in the background. */
export function useIsOnScreen(): boolean {
  const isFocused = useIsFocused();
  const isInForeground = useSyncExternalStore(subscribeToAppState, () => AppState.currentState !== 'background');
  return isFocused && isInForeground;
}

function subscribeToAppState(onChange: () => void) {
  const subscription = AppState.addEventListener('change', onChange);
  return () => subscription.remove();
}
