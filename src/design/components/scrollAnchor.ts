import { type RefObject, use, useLayoutEffect, useRef } from 'react';
import { Dimensions, type View } from 'react-native';
import { PageScroller } from './pageScroller';

type Edge = 'top' | 'bottom';

const offsetOf = (part: RefObject<View | null>, edge: Edge): number =>
  part.current?.getBoundingClientRect?.()[edge] ?? 0;

/** Keeps a part in place on screen when content above it appears or disappears. Call `hold` just before the change. */
export function useScrollAnchor(part: RefObject<View | null>): { hold: () => void } {
  const scroller = use(PageScroller);
  const held = useRef<{ edge: Edge; offset: number } | null>(null);

  useLayoutEffect(() => {
    if (held.current === null) return;
    const { edge, offset } = held.current;
    const distance = offsetOf(part, edge) - offset;
    held.current = null;
    const page = scroller?.current;
    const position = page?.getNativeScrollRef()?.scrollTop ?? 0;
    if (distance !== 0) page?.scrollTo({ animated: false, y: position + distance });
  });

  function hold() {
    const top = offsetOf(part, 'top');
    // If the part begins above the screen, its bottom edge is the visible one.
    const edge = top < 0 ? 'bottom' : 'top';
    // A part below the screen isn't held, because the user has scrolled away from it.
    held.current = top < Dimensions.get('window').height ? { edge, offset: offsetOf(part, edge) } : null;
  }
  return { hold };
}
