import { Children, type ReactNode, startTransition, useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';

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
  const [count, setCount] = useState(() => Math.max(0, Math.ceil((height - headHeight) / partHeight)));
  const isWhole = count >= parts.length;
  useEffect(() => {
    if (!isWhole) startTransition(() => setCount(Math.max(1, 2 * count)));
  }, [count, isWhole]);
  return parts.slice(0, count);
}
