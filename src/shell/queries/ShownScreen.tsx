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

/** Whether the screen's queries are subscribed. Turns false a moment after another screen has covered it. */
export const useScreenShows = () => use(ScreenShows);

/** A ref that turns false as soon as another page or tab covers the screen. */
export const useScreenIsHere = () => use(ScreenIsHere);

/** In milliseconds. Unsubscribing re-renders the covered screen, so it waits until the next one has been painted. */
const UNSUBSCRIBE_DELAY = 500;

/** Tells a screen's components whether it is visible. When it shows again, its queries resubscribe after the paint. */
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

  // After a short absence the queries are still subscribed, so nothing else would refetch them.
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
