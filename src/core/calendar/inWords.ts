/** Formats a date or timestamp from the service; null if it is missing or invalid. */
export function inWords(time: string | null | undefined, format: (time: string) => string): string | null {
  if (!time) return null;
  try {
    return format(time);
  } catch {
    return null;
  }
}
