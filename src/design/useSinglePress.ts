import { useEffect, useRef } from 'react';
import { DOUBLE_PRESS } from './doublePress';

/** Ignores the second press of a double press. `standing` is a value that changes when the first press takes effect. */
export function useSinglePress<Args extends unknown[]>(
  standing: string | number | boolean | null | undefined,
  press: (...args: Args) => void,
): (...args: Args) => void {
  const drawn = useRef({ standing, at: 0 });
  useEffect(() => {
    // `DOUBLE_PRESS` is measured from the end of the render, because a slow render alone can take longer.
    if (drawn.current.standing !== standing) drawn.current = { standing, at: Date.now() };
  }, [standing]);
  return (...args) => {
    if (Math.abs(Date.now() - drawn.current.at) >= DOUBLE_PRESS) press(...args);
  };
}
