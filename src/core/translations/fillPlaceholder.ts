/** Replaces `{{name}}` with a value that is already formatted. */
export function fillPlaceholder(text: string, name: string, value: string): string {
  // A function, because in a replacement string patterns such as `$&` have a special meaning.
  return text.replace(`{{${name}}}`, () => value);
}
