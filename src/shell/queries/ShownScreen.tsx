import { QueryClientContext } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import {
  createContext,
  type ReactNode,
  type RefObject,
  startTransition,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';
import { afterPaint } from '@/design/afterPaint';
import { PageIsInFront } from '@/design/components/PageWindow';

const ScreenShows = createContext(true);
const ScreenIsHere = createContext<RefObject<boolean>>({ current: true });

/** Whether what stands on the screen has to follow the service: it goes on for a moment after the screen was left. */
export const useScreenShows = () => use(ScreenShows);

/** False from the moment on at which another page or tab covers the screen. */
export const useScreenIsHere = () => use(ScreenIsHere);

/** In milliseconds. By then the next screen is drawn: to stop listening, this one has to be drawn once more. */
const FAREWELL = 500;

/** Knows for all that stands on a screen whether it shows. The screen is painted first: its data can wait that long. */
export function ShownScreen({ children }: { children: ReactNode }) {
  const queryClient = use(QueryClientContext);
  const isFocused = useIsFocused();
  const isHere = useRef(isFocused);
  const [shows, setShows] = useState(isFocused);
  useEffect(() => {
    isHere.current = isFocused;
    const follow = () => startTransition(() => setShows(isFocused));
    if (isFocused) return afterPaint(follow);
    const timer = setTimeout(follow, FAREWELL);
    return () => clearTimeout(timer);
  }, [isFocused]);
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

  return (
    <ScreenIsHere value={isHere}>
      <PageIsInFront value={isFocused}>
        <ScreenShows value={shows}>{children}</ScreenShows>
      </PageIsInFront>
    </ScreenIsHere>
  );
}
