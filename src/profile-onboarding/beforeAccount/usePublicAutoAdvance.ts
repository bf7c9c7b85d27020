import { useEffect, useRef, useState } from 'react';

/** Long enough to see the selected answer. */
export const PUBLIC_AUTO_ADVANCE_DELAY_MS = 140;

/** Advances shortly after a tap on an answer. Of several quick taps, only the last one counts. */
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

/** Keeps the position in one part of the questionnaire. Going back from its first question calls `onLeave`. */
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
