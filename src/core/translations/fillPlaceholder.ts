/** Replaces `{{name}}` with a value that is already formatted. */
export function fillPlaceholder(text: string, name: string, value: string): string {
  // A function, because patterns such as `$&` have a special meaning in a replacement string.
  return text.replace(`{{${name}}}`, () => value);
}
