/** A date or an instant of the service as `format` writes it; null where there is none, or none that can be read. */
export function inWords(time: string | null | undefined, format: (time: string) => string): string | null {
  if (!time) return null;
  try {
    return format(time);
  } catch {
    return null;
  }
}
