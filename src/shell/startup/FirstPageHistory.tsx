/** Only browsers need this, for their Back button. */
export function FirstPageHistory() {
  return null;
}
