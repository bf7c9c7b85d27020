/** Only a browser has a history of its own to keep in step. */
export function FirstPageHistory() {
  return null;
}
