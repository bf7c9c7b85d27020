/** React Native Web gives the space bar to buttons alone, and leaves Enter to links that have an address. */
const pressedBy = new Map([
  [' ', '[role=checkbox], [role=radio], [role=switch], [role=tab]'],
  ['Enter', '[role=link]:not([href])'],
]);

/** Lets each key press what a browser's user expects of the control's role. */
export function startBrowserKeys(): void {
  // Before React Native Web, which keeps Enter to itself.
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
