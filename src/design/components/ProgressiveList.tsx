import { Children, type ReactNode, startTransition, useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { afterPaint } from '../afterPaint';

type ProgressiveListProps = {
  children: ReactNode;
  /** Approximate height of one child, in points. */
  partHeight: number;
  /** Minimum height of what is above the first child, in points. */
  headHeight?: number;
};

/**
 * First renders only as many parts of a long page as fit into the window, then the others in batches after the first
 * paint. Unlike virtualized rows, all of them stay mounted, to be read aloud, searched and linked to.
 */
export function ProgressiveList({ children, partHeight, headHeight = 0 }: ProgressiveListProps) {
  const parts = Children.toArray(children);
  const { height } = useWindowDimensions();
  const [{ count, next }, setShown] = useState(() => ({
    count: Math.max(0, Math.ceil((height - headHeight) / partHeight)),
    next: 1,
  }));
  const isWhole = count >= parts.length;
  // From then on unlimited: a part added later must not unmount another one, with the text typed in it.
  if (isWhole && count < Infinity) setShown({ count: Infinity, next });
  useEffect(() => {
    if (isWhole) return;
    const goOn = () => setShown({ count: count + next, next: 2 * next });
    // Not a transition: users look for this batch first, and a response in between would restart its render.
    if (next === 1) return afterPaint(goOn);
    startTransition(goOn);
  }, [count, next, isWhole]);
  return parts.slice(0, count);
}
