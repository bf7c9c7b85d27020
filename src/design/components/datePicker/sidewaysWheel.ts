/** A finger draws a line of choices along; only a mouse needs help. */
export const sidewaysWheel: object = {};
