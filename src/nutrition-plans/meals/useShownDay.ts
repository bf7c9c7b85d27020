import { useState } from 'react';

type ShownDaySource = {
  /** Today's index in the repeating week; null if the timeline doesn't know it. */
  todaysIndex: number | null;
  /** A change of it resets the member's selection. */
  basis: string;
};

/**
 * The selected day: today, until the member selects another. After an edit, `todaysIndex` is null until the timeline
 * has been refetched; the selected day stays meanwhile.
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
