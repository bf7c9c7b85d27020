const keys = new Map<string, 1 | -1>([
  ['ArrowRight', 1],
  ['ArrowUp', 1],
  ['ArrowLeft', -1],
  ['ArrowDown', -1],
]);

/** The props that let the arrow keys move a slider. */
export const adjustable = (move: (steps: 1 | -1) => void): object => ({
  tabIndex: 0,
  onKeyDown(event: KeyboardEvent) {
    const steps = keys.get(event.key);
    if (!steps) return;
    event.preventDefault();
    move(steps);
  },
});
