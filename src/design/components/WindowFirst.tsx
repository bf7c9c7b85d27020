import { Children, type ReactNode, useDeferredValue } from 'react';
import { useWindowDimensions } from 'react-native';

type WindowFirstProps = {
  children: ReactNode;
  /** What the lowest of the parts measures, in points. */
  leastHeight: number;
  /** What stands above the first part at least, in points. */
  headHeight?: number;
};

/**
 * Draws as many parts of a long page as can be seen at once, and the rest below them as soon as those are painted. Unlike
 * the rows of a list, all of them stay: to be read aloud, searched and linked to.
 */
export function WindowFirst({ children, leastHeight, headHeight = 0 }: WindowFirstProps) {
  const parts = Children.toArray(children);
  const { height } = useWindowDimensions();
  const count = useDeferredValue(parts.length, Math.ceil((height - headHeight) / leastHeight));
  return parts.slice(0, count);
}
