/** Empty on native: a finger scrolls the row, only a mouse wheel needs help. */
export const horizontalWheel: object = {};
