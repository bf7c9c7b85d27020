/** In milliseconds. A second touch within this time belongs to the press before it. */
export const DOUBLE_PRESS = 400;

/** In points. Touches no further apart count as the same position. */
const SAME_PLACE = 32;

type Touch = { x: number; y: number; at: number };

let touchBefore: Touch | null = null;

/** Whether a touch is the second of a double press, and could hit something new. Call it once per touch. */
export function isSecondTouch(touch: Touch): boolean {
  const before = touchBefore;
  touchBefore = touch;
  if (!before || touch.at - before.at >= DOUBLE_PRESS) return false;
  return Math.hypot(touch.x - before.x, touch.y - before.y) <= SAME_PLACE;
}

/** How long a finger usually stays down in a touch, in milliseconds. */
const USUAL_TOUCH = 100;

/** A press only takes effect when the finger lifts, so a slow touch counts as if it had begun later. */
export function touchEnds(at: number): void {
  if (touchBefore) touchBefore = { ...touchBefore, at: Math.max(touchBefore.at, at - USUAL_TOUCH) };
}

/** Makes the next touch count as a press of its own: for buttons that are pressed quickly on purpose, and for drags. */
export function resetDoublePress(): void {
  touchBefore = null;
}
