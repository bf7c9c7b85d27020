import { focusManager, useQueryClient } from '@tanstack/react-query';
import { useDeferredValue, useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { useLocalDate } from '../useLocalDate';
import { bringUpToDate } from './upToDate';

/** Has what is shown asked for again when the phone returns to the front, and when a new day begins. */
export function FreshQueriesBootstrap() {
  useEffect(() => {
    // A browser tells the library by itself, a phone only this way.
    const subscription = AppState.addEventListener('change', (state) => focusManager.setFocused(state === 'active'));
    return () => {
      subscription.remove();
      focusManager.setFocused(undefined);
    };
  }, []);
  // The first look at the calendar takes a cheap phone longer than a frame, and can wait until the first page shows.
  return useDeferredValue(true, false) && <NewDay />;
}

function NewDay() {
  const queryClient = useQueryClient();
  const today = useLocalDate();
  const shownDay = useRef(today);
  useEffect(() => {
    if (shownDay.current === today) return;
    shownDay.current = today;
    void bringUpToDate(queryClient);
  }, [queryClient, today]);

  return null;
}
