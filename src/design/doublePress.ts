/** Milliseconds within which a second touch belongs to the press before it. */
export const DOUBLE_PRESS = 400;
