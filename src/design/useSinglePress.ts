import { useEffect, useRef } from 'react';
import { DOUBLE_PRESS } from './doublePress';

/**
 * For a press that brings another button into its place: the next row, step or status, told apart by `standing`. The
 * second touch of a double press does nothing, since nobody has seen yet what it would meet.
 */
export function useSinglePress<Args extends unknown[]>(
  standing: string | number | boolean | null | undefined,
  press: (...args: Args) => void,
): (...args: Args) => void {
  const drawn = useRef({ standing, at: 0 });
  useEffect(() => {
    // Counted from here, however long a slow phone has taken to draw.
    if (drawn.current.standing !== standing) drawn.current = { standing, at: Date.now() };
  }, [standing]);
  return (...args) => {
    if (Math.abs(Date.now() - drawn.current.at) >= DOUBLE_PRESS) press(...args);
  };
}
