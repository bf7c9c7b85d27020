import { useEffect, useRef, useState } from 'react';

/** Long enough to see what was chosen. */
export const PUBLIC_AUTO_ADVANCE_DELAY_MS = 140;

/** A tap that answers moves on by itself; the last of several quick ones does. */
export function usePublicAutoAdvance() {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const resetAdvancing = () => clearTimeout(timer.current);
  useEffect(() => () => clearTimeout(timer.current), []);

  return {
    resetAdvancing,
    selectAndAdvance(select: () => void, advance: () => void) {
      resetAdvancing();
      select();
      timer.current = setTimeout(advance, PUBLIC_AUTO_ADVANCE_DELAY_MS);
    },
  };
}

/** Where a person stands among the questions of one part, and the ways on and back. */
export function useQuestionSteps(onLeave: () => void) {
  const [index, setIndex] = useState(0);
  const { resetAdvancing, selectAndAdvance } = usePublicAutoAdvance();
  return {
    index,
    selectAndAdvance,
    moveTo: setIndex,
    next: () => setIndex(index + 1),
    back() {
      resetAdvancing();
      if (index === 0) onLeave();
      else setIndex(index - 1);
    },
  };
}
