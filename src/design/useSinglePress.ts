import { useEffect, useRef } from 'react';
import { DOUBLE_PRESS } from './doublePress';

/** Ignores the second press of a double press. `standing` must change when the first press takes effect. */
export function useSinglePress<Args extends unknown[]>(
  standing: string | number | boolean | null | undefined,
  press: (...args: Args) => void,
): (...args: Args) => void {
  const drawn = useRef({ standing, at: 0 });
  useEffect(() => {
    // The `DOUBLE_PRESS` period begins after the render. Otherwise it could be over before a slow render ends, and the
    // second press would count.
    if (drawn.current.standing !== standing) drawn.current = { standing, at: Date.now() };
  }, [standing]);
  return (...args) => {
    if (Math.abs(Date.now() - drawn.current.at) >= DOUBLE_PRESS) press(...args);
  };
}
