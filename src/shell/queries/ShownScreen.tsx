import { useIsFocused } from 'expo-router';
import { createContext, type ReactNode, use, useDeferredValue } from 'react';

const ScreenShows = createContext(true);

/** False while another page or tab covers the screen. */
export const useScreenShows = () => use(ScreenShows);

/** Knows for all that stands on a screen whether it shows. The screen is painted first: its data can wait that long. */
export function ShownScreen({ children }: { children: ReactNode }) {
  const shows = useDeferredValue(useIsFocused());
  return <ScreenShows value={shows}>{children}</ScreenShows>;
}
