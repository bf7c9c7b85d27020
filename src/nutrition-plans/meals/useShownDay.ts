import { useState } from 'react';

type ShownDaySource = {
  /** Today's index in the repeating week; null if the program timeline has none. */
  todaysIndex: number | null;
  /** Today's date and the plan's start date. When one of them changes, today is selected again. */
  basis: string;
};

/**
 * Shows today until the member selects another day. After an edit, `todaysIndex` may be null; the shown day then stays.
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
