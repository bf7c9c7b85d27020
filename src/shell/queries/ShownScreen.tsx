import { QueryClientContext } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import { createContext, type ReactNode, use, useDeferredValue, useEffect, useEffectEvent, useRef } from 'react';

const ScreenShows = createContext(true);

/** False while another page or tab covers the screen. */
export const useScreenShows = () => use(ScreenShows);

/** Knows for all that stands on a screen whether it shows. The screen is painted first: its data can wait that long. */
export function ShownScreen({ children }: { children: ReactNode }) {
  const queryClient = use(QueryClientContext);
  const isFocused = useIsFocused();
  const shows = useDeferredValue(isFocused);
  const hasShown = useRef(false);

  // Who was away for a moment only may find everything still listening, and nothing of it would ask again.
  const returnTo = useEffectEvent(() => {
    if (hasShown.current) void queryClient?.refetchQueries({ stale: true, type: 'active' });
  });
  useEffect(() => {
    if (isFocused) returnTo();
  }, [isFocused]);
  useEffect(() => {
    hasShown.current = shows;
  }, [shows]);

  return <ScreenShows value={shows}>{children}</ScreenShows>;
}
