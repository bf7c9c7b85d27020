import { focusManager, useQueryClient } from '@tanstack/react-query';
import { useDeferredValue, useEffect, useRef } from 'react';
import { AppState } from 'react-native';
import { useLocalDate } from '../useLocalDate';
import { refetchActiveQueries } from './refetching';

/** Refetches the active queries when the app returns to the foreground, and when a new day begins. */
export function FreshQueriesBootstrap() {
  useEffect(() => {
    // TanStack Query detects focus by itself only in a browser.
    const subscription = AppState.addEventListener('change', (state) => focusManager.setFocused(state === 'active'));
    return () => {
      subscription.remove();
      focusManager.setFocused(undefined);
    };
  }, []);
  // Rendered after the first page, because the first date formatting is slow on a cheap phone.
  return useDeferredValue(true, false) && <NewDay />;
}

function NewDay() {
  const queryClient = useQueryClient();
  const today = useLocalDate();
  const shownDay = useRef(today);
  useEffect(() => {
    if (shownDay.current === today) return;
    shownDay.current = today;
    void refetchActiveQueries(queryClient);
  }, [queryClient, today]);

  return null;
}
