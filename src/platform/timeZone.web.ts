/**
 * Asks the browser's `Intl` for its zone; a missing name becomes null.
 */
export function deviceTimeZone(): string | null {
  return Intl.DateTimeFormat().resolvedOptions().timeZone || null;
}
