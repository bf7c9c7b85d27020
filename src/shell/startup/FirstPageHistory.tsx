/** Only the browser's Back button needs this component. */
export function FirstPageHistory() {
  return null;
}
