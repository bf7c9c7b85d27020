import { useEffect, useRef } from 'react';
import { DOUBLE_PRESS } from '@/design/doublePress';

/**
 * For a press that makes a list of `count` longer or shorter. The second touch of a double press does nothing: it would add
 * one more unseen, or remove the one that has just moved into the place.
 */
export function useSinglePress(count: number, change: () => void): () => void {
  const drawn = useRef({ count, at: 0 });
  useEffect(() => {
    // Counted from here, however long a slow phone has taken to draw.
    if (drawn.current.count !== count) drawn.current = { count, at: Date.now() };
  }, [count]);
  return () => {
    if (Date.now() - drawn.current.at >= DOUBLE_PRESS) change();
  };
}
