/** In milliseconds. A touch that follows another one within this time can be the second of a double press. */
export const DOUBLE_PRESS = 400;

/** In points. Touches that are no further apart than this count as the same position. */
const SAME_PLACE = 32;

type Touch = { x: number; y: number; at: number };

let touchBefore: Touch | null = null;

/** Whether a touch is the second of a double press. Call it only once per touch, because it remembers the last one. */
export function isSecondTouch(touch: Touch): boolean {
  const before = touchBefore;
  touchBefore = touch;
  if (!before || touch.at - before.at >= DOUBLE_PRESS) return false;
  return Math.hypot(touch.x - before.x, touch.y - before.y) <= SAME_PLACE;
}

/** How long a finger usually stays down, in milliseconds. */
const USUAL_TOUCH = 100;

/** Call it when the finger lifts, so that a long first touch doesn't use up the `DOUBLE_PRESS` time. */
export function touchEnds(at: number): void {
  if (touchBefore) touchBefore = { ...touchBefore, at: Math.max(touchBefore.at, at - USUAL_TOUCH) };
}

/** Call it for a press or drag that may be repeated quickly, so that the next touch isn't ignored. */
export function resetDoublePress(): void {
  touchBefore = null;
}
