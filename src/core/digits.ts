/** Converts Persian and Arabic-Indic digits to ASCII; other characters stay as they are. */
export function latinDigits(text: string): string {
  // In both scripts, the low four bits of the character code are the digit's value.
  return text.replace(/[۰-۹٠-٩]/g, (digit) => String(digit.charCodeAt(0) & 0xf));
}
