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
 * First renders only the parts of a long page that fit into the window, then adds the others in batches. Unlike
 * virtualized rows, all parts stay mounted, so that screen readers, searches and links find them.
 */
export function ProgressiveList({ children, partHeight, headHeight = 0 }: ProgressiveListProps) {
  const parts = Children.toArray(children);
  const { height } = useWindowDimensions();
  const [{ count, next }, setShown] = useState(() => ({
    count: Math.max(0, Math.ceil((height - headHeight) / partHeight)),
    next: 1,
  }));
  const isWhole = count >= parts.length;
  // Removes the limit, so that a part inserted later doesn't unmount the last one.
  if (isWhole && count < Infinity) setShown({ count: Infinity, next });
  useEffect(() => {
    if (isWhole) return;
    const goOn = () => setShown({ count: count + next, next: 2 * next });
    // Renders the first batch as a normal update. A transition could be delayed by responses that arrive meanwhile.
    if (next === 1) return afterPaint(goOn);
    startTransition(goOn);
  }, [count, next, isWhole]);
  return parts.slice(0, count);
}
