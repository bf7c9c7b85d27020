import { type RefObject, use, useLayoutEffect, useRef } from 'react';
import { Dimensions, type View } from 'react-native';
import { PageScroller } from './pageScroller';

type Edge = 'top' | 'bottom';

const placeOf = (part: RefObject<View | null>, edge: Edge): number =>
  part.current?.getBoundingClientRect?.()[edge] ?? 0;

/**
 * Keeps a part under the finger that has pressed it: `hold` notes where it is, and when something above it has come or
 * gone, the page moves along.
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
    // Of a part that begins above the screen its end is in sight.
    const edge = top < 0 ? 'bottom' : 'top';
    // Whoever has scrolled up from it, until an answer came, looks at something else.
    held.current = top < Dimensions.get('window').height ? { edge, place: placeOf(part, edge) } : null;
  }
  return { hold };
}
