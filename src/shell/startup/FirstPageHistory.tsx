/** Only needed in a browser, which has its own history. */
export function FirstPageHistory() {
  return null;
}
