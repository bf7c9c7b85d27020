import { type WheelEvent } from 'react';

/** A mouse wheel turns only up and down; over a line that runs sideways it moves the line. */
export const sidewaysWheel: object = { onWheel: moveLine };

function moveLine({ currentTarget, deltaX, deltaY }: WheelEvent) {
  if (deltaX === 0) currentTarget.scrollBy({ left: -deltaY });
}
