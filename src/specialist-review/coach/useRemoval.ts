import { useEffect, useRef } from 'react';

const DOUBLE_PRESS = 500;

/** Removes one of `count`. The second touch of a double press is none: by then the next one has taken the place. */
export function useRemoval(count: number, remove: () => void): () => void {
  const drawn = useRef({ count, at: 0 });
  useEffect(() => {
    // Counted from here, however long a slow phone has taken to draw.
    if (drawn.current.count !== count) drawn.current = { count, at: Date.now() };
  }, [count]);
  return () => {
    if (Date.now() - drawn.current.at >= DOUBLE_PRESS) remove();
  };
}
