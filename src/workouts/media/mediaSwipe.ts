/** The minimum horizontal distance of a swipe, in points. */
export const MEDIA_SWIPE_THRESHOLD = 48;
/** The minimum ratio of a swipe's horizontal distance to its vertical one. Below it, the page scrolls. */
export const MEDIA_SWIPE_DIRECTION_RATIO = 1.2;

export function clampMediaIndex(index: number, count: number): number {
  if (count <= 0 || !Number.isFinite(index)) return 0;
  return Math.min(Math.max(Math.trunc(index), 0), count - 1);
}

export const isMediaSwipe = (dx: number, dy: number): boolean =>
  Number.isFinite(dx) &&
  Number.isFinite(dy) &&
  Math.abs(dx) >= MEDIA_SWIPE_THRESHOLD &&
  Math.abs(dx) > MEDIA_SWIPE_DIRECTION_RATIO * Math.abs(dy);

/** The index that a swipe leads to: in every language, swiping left shows the next item. */
export function resolveMediaSwipeIndex(
  current: number,
  dx: number,
  dy: number,
  count: number,
  startedInControls = false,
): number {
  const index = clampMediaIndex(current, count);
  if (count <= 1 || startedInControls || !isMediaSwipe(dx, dy)) return index;
  return clampMediaIndex(dx < 0 ? index + 1 : index - 1, count);
}
