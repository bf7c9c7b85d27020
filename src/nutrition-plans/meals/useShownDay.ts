import { useState } from 'react';

type ShownDaySource = {
  /** The day's place in the repeating week, where the timeline knows it. */
  todaysIndex: number | null;
  /** Once it changes, the member's own choice is over. */
  basis: string;
};

/**
 * The day of the plan that is on screen: today's, until the member opens another. After an edit the timeline speaks of
 * the earlier revision for a while and names no day; then the one on screen stays.
 */
export function useShownDay({ todaysIndex, basis }: ShownDaySource) {
  const todays = { basis, dayIndex: todaysIndex, isChosen: false };
  const [shown, setShown] = useState(todays);
  const isOver = shown.basis !== basis;
  const hasMovedOn = !shown.isChosen && todaysIndex !== null && todaysIndex !== shown.dayIndex;
  if (isOver || hasMovedOn) setShown(todays);
  return {
    dayIndex: (isOver ? todaysIndex : shown.dayIndex) ?? 0,
    showDay: (dayIndex: number) => setShown({ basis, dayIndex, isChosen: true }),
  };
}
