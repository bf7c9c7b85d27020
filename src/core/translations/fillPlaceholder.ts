/** The text with `{{name}}` replaced by a value that the caller has already formatted. */
export function fillPlaceholder(text: string, name: string, value: string): string {
  // A plain string as replacement would give `$&` and its like a meaning.
  return text.replace(`{{${name}}}`, () => value);
}
