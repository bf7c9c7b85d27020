/** Milliseconds within which a second touch belongs to the press before it. */
export const DOUBLE_PRESS = 400;

/** In points: two touches no further apart are meant for one place. */
const SAME_PLACE = 32;

type Touch = { x: number; y: number; at: number };

let touchBefore: Touch | null = null;

/** Asked once for each touch. What the one before has brought to its place, nobody has seen yet. */
export function isSecondTouch(touch: Touch): boolean {
  const before = touchBefore;
  touchBefore = touch;
  if (!before || touch.at - before.at >= DOUBLE_PRESS) return false;
  return Math.hypot(touch.x - before.x, touch.y - before.y) <= SAME_PLACE;
}

/** Milliseconds for which a finger rests in a usual touch. */
const USUAL_TOUCH = 100;

/** A press brings something only when the finger lifts: a slow one counts as if it had begun later. */
export function touchEnds(at: number): void {
  if (touchBefore) touchBefore = { ...touchBefore, at: Math.max(touchBefore.at, at - USUAL_TOUCH) };
}

/** For what people press quickly on purpose, or move with a finger. */
export function countNextTouch(): void {
  touchBefore = null;
}
