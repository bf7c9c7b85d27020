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
import { PageIsInFront } from '@/design/components/PageModal';

const ScreenShows = createContext(true);
const ScreenIsHere = createContext<RefObject<boolean>>({ current: true });

/** Whether the screen's queries are subscribed. They unsubscribe shortly after another screen has covered it. */
export const useScreenShows = () => use(ScreenShows);

/** A ref that turns false as soon as another page or tab covers the screen. */
export const useScreenIsHere = () => use(ScreenIsHere);

/** In milliseconds. Gives the new screen time to paint, because unsubscribing re-renders the covered one. */
const UNSUBSCRIBE_DELAY = 500;

/** Unsubscribes a screen's queries while another screen covers it. */
export function ShownScreen({ children }: { children: ReactNode }) {
  const queryClient = use(QueryClientContext);
  const isFocused = useIsFocused();
  const isHere = useRef(isFocused);
  const [shows, setShows] = useState(isFocused);
  useEffect(() => {
    isHere.current = isFocused;
    const follow = () => startTransition(() => setShows(isFocused));
    if (isFocused) return afterPaint(follow);
    const timer = setTimeout(follow, UNSUBSCRIBE_DELAY);
    return () => clearTimeout(timer);
  }, [isFocused]);
  const hasShown = useRef(false);

  // Refetches if the screen was covered only briefly: its queries have stayed subscribed, so they don't refetch by
  // themselves.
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
