/** A date as the screen writes it; one of the service's that can't be read is shown as it came. */
export function dateText(format: (date: string) => string, date: string): string {
  try {
    return format(date);
  } catch {
    return date;
  }
}
