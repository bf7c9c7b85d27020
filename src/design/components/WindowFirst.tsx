import { Children, type ReactNode, startTransition, useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { afterPaint } from '../afterPaint';

type WindowFirstProps = {
  children: ReactNode;
  /** What a part measures, roughly, in points. */
  partHeight: number;
  /** What stands above the first part at least, in points. */
  headHeight?: number;
};

/**
 * Draws as many parts of a long page as can be seen at once, and once those are painted what follows below them, piece by
 * piece. Unlike the rows of a list, all of them stay: to be read aloud, searched and linked to.
 */
export function WindowFirst({ children, partHeight, headHeight = 0 }: WindowFirstProps) {
  const parts = Children.toArray(children);
  const { height } = useWindowDimensions();
  const [{ count, next }, setShown] = useState(() => ({
    count: Math.max(0, Math.ceil((height - headHeight) / partHeight)),
    next: 1,
  }));
  const isWhole = count >= parts.length;
  // From then on a part that comes late pushes none out, with what is typed there.
  if (isWhole && count < Infinity) setShown({ count: Infinity, next });
  useEffect(() => {
    if (isWhole) return;
    const goOn = () => setShown({ count: count + next, next: 2 * next });
    // What follows next is looked for first, and no answer that comes in between has it drawn anew.
    if (next === 1) return afterPaint(goOn);
    startTransition(goOn);
  }, [count, next, isWhole]);
  return parts.slice(0, count);
}
