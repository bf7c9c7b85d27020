import { useEffect, useRef } from 'react';
import { DOUBLE_PRESS } from './doublePress';

/**
 * For a button that is replaced by another one when pressed: the next row, step or status, identified by `standing`.
 * Ignores presses just after such a change, so that a double press doesn't hit the new button.
 */
export function useSinglePress<Args extends unknown[]>(
  standing: string | number | boolean | null | undefined,
  press: (...args: Args) => void,
): (...args: Args) => void {
  const drawn = useRef({ standing, at: 0 });
  useEffect(() => {
    // Measured from the commit, however long a slow phone took to render.
    if (drawn.current.standing !== standing) drawn.current = { standing, at: Date.now() };
  }, [standing]);
  return (...args) => {
    if (Math.abs(Date.now() - drawn.current.at) >= DOUBLE_PRESS) press(...args);
  };
}
