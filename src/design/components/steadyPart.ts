import { type RefObject, use, useLayoutEffect, useRef } from 'react';
import { Dimensions, type View } from 'react-native';
import { PageScroller } from './pageScroller';

type Edge = 'top' | 'bottom';

const placeOf = (part: RefObject<View | null>, edge: Edge): number =>
  part.current?.getBoundingClientRect?.()[edge] ?? 0;

/**
 * Keeps a pressed part at the same position on screen when content above it appears or disappears. Call `hold` just
 * before the change; the next commit corrects the scroll offset.
 */
export function useSteadyPart(part: RefObject<View | null>): { hold: () => void } {
  const scroller = use(PageScroller);
  const held = useRef<{ edge: Edge; place: number } | null>(null);

  useLayoutEffect(() => {
    if (held.current === null) return;
    const { edge, place } = held.current;
    const distance = placeOf(part, edge) - place;
    held.current = null;
    const page = scroller?.current;
    const position = page?.getNativeScrollRef()?.scrollTop ?? 0;
    if (distance !== 0) page?.scrollTo({ animated: false, y: position + distance });
  });

  function hold() {
    const top = placeOf(part, 'top');
    // If the part begins above the screen, its bottom edge is the visible one.
    const edge = top < 0 ? 'bottom' : 'top';
    // Not held below the screen: the user has scrolled up from it while waiting for a response.
    held.current = top < Dimensions.get('window').height ? { edge, place: placeOf(part, edge) } : null;
  }
  return { hold };
}
