/** Empty on native, where a finger scrolls the row. */
export const horizontalWheel: object = {};
