/** For each key, the controls that it should press but doesn't by default in React Native Web. */
const pressedBy = new Map([
  [' ', '[role=checkbox], [role=radio], [role=switch], [role=tab]'],
  ['Enter', '[role=link]:not([href])'],
]);

/** Makes Space and Enter press the controls in `pressedBy`. */
export function startBrowserKeys(): void {
  // In the capture phase, because React Native Web stops the propagation of Enter.
  document.addEventListener('keydown', pressByRole, { capture: true });
}

function pressByRole(event: KeyboardEvent) {
  const control = event.target as HTMLElement;
  const controls = pressedBy.get(event.key);
  if (!controls || !control.matches(controls)) return;
  // Keeps the space bar from scrolling the page.
  event.preventDefault();
  if (!event.repeat) control.click();
}
