/**
 * On Space, React Native Web presses only buttons. On Enter it leaves links to the browser, which presses only those
 * with an `href`.
 */
const pressedBy = new Map([
  [' ', '[role=checkbox], [role=radio], [role=switch], [role=tab]'],
  ['Enter', '[role=link]:not([href])'],
]);

/** Adds the missing keyboard presses for these roles. */
export function startBrowserKeys(): void {
  // In the capture phase, because React Native Web stops the propagation of Enter.
  document.addEventListener('keydown', pressByRole, { capture: true });
}

function pressByRole(event: KeyboardEvent) {
  const control = event.target as HTMLElement;
  const controls = pressedBy.get(event.key);
  if (!controls || !control.matches(controls)) return;
  // The space bar would also scroll the page.
  event.preventDefault();
  if (!event.repeat) control.click();
}
