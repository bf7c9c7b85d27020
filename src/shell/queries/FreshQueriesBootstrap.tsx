import { focusManager, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { useLocalDate } from '../useLocalDate';
import { bringUpToDate } from './upToDate';

/** Has what is shown asked for again when the phone returns to the front, and when a new day begins. */
export function FreshQueriesBootstrap() {
  const queryClient = useQueryClient();
  const today = useLocalDate();
  const shownDay = useRef(today);

  useEffect(() => {
    // A browser tells the library by itself, a phone only this way.
    const subscription = AppState.addEventListener('change', (state) => focusManager.setFocused(state === 'active'));
    return () => {
      subscription.remove();
      focusManager.setFocused(undefined);
    };
  }, []);

  useEffect(() => {
    if (shownDay.current === today) return;
    shownDay.current = today;
    void bringUpToDate(queryClient);
  }, [queryClient, today]);

  return null;
}
