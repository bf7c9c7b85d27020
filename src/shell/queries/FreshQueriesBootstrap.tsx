import { focusManager, useQueryClient } from '@tanstack/react-query';
import { useDeferredValue, useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { useLocalDate } from '../useLocalDate';
import { bringUpToDate } from './upToDate';

/** Refetches the active queries when the app returns to the foreground, and when a new day begins. */
export function FreshQueriesBootstrap() {
  useEffect(() => {
    // The library notices focus by itself in a browser only.
    const subscription = AppState.addEventListener('change', (state) => focusManager.setFocused(state === 'active'));
    return () => {
      subscription.remove();
      focusManager.setFocused(undefined);
    };
  }, []);
  // The first date formatting takes a cheap phone longer than a frame, and can wait until the first page has rendered.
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
