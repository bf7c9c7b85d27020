import { type WheelEvent } from 'react';

/** Lets a vertical mouse wheel scroll a horizontal row. */
export const horizontalWheel: object = { onWheel: moveLine };

function moveLine({ currentTarget, deltaX, deltaY }: WheelEvent) {
  if (deltaX === 0) currentTarget.scrollBy({ left: -deltaY });
}
