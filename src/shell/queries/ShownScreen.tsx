import { QueryClientContext } from '@tanstack/react-query';
import { useIsFocused } from 'expo-router';
import {
  createContext,
  type ReactNode,
  startTransition,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react';

const ScreenShows = createContext(true);

/** False while another page or tab covers the screen. */
export const useScreenShows = () => use(ScreenShows);

/** Knows for all that stands on a screen whether it shows. The screen is painted first: its data can wait that long. */
export function ShownScreen({ children }: { children: ReactNode }) {
  const queryClient = use(QueryClientContext);
  const isFocused = useIsFocused();
  const [shows, setShows] = useState(isFocused);
  useEffect(() => {
    const follow = () => startTransition(() => setShows(isFocused));
    // A deed ends with its place: who leaves has left at once.
    return isFocused ? afterPaint(follow) : follow();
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

  return <ScreenShows value={shows}>{children}</ScreenShows>;
}

/** Once the next frame is on the screen; the result calls it off. */
function afterPaint(task: () => void) {
  let timer: ReturnType<typeof setTimeout>;
  const frame = requestAnimationFrame(() => {
    timer = setTimeout(task);
  });
  return () => {
    cancelAnimationFrame(frame);
    clearTimeout(timer);
  };
}
