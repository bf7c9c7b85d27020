import { type RefObject, use, useLayoutEffect, useRef } from 'react';
import { Dimensions, type View } from 'react-native';
import { PageScroller } from './pageScroller';

const topOf = (part: RefObject<View | null>): number => part.current?.getBoundingClientRect?.().top ?? 0;

/**
 * Keeps a part under the finger that has pressed it: `hold` notes where it is, and when something above it has come or
 * gone, the page moves along.
 */
export function useSteadyPart(part: RefObject<View | null>): { hold: () => void } {
  const scroller = use(PageScroller);
  const heldTop = useRef<number | null>(null);

  useLayoutEffect(() => {
    if (heldTop.current === null) return;
    const distance = topOf(part) - heldTop.current;
    heldTop.current = null;
    const page = scroller?.current;
    const position = page?.getNativeScrollRef()?.scrollTop ?? 0;
    if (distance !== 0) page?.scrollTo({ animated: false, y: position + distance });
  });

  function hold() {
    const top = topOf(part);
    // Whoever has scrolled up from it, until an answer came, looks at something else.
    heldTop.current = top < Dimensions.get('window').height ? top : null;
  }
  return { hold };
}
