/** Reads Persian and Arabic-Indic digits as ASCII; everything else stays as it is. */
export function latinDigits(text: string): string {
  // The last four bits of either kind's character code are the digit's value.
  return text.replace(/[۰-۹٠-٩]/g, (digit) => String(digit.charCodeAt(0) & 0xf));
}
