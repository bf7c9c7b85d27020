import { fromPersianDigits } from '../calendar/persianDigits';

// The service counts in Rial, the app's users in Toman: 1 Toman is 10 Rial.

const ROUNDING_STEP = 10_000;

/** Groups the digits typed into a Toman field; empty if there are none. */
export function formatTomanInput(text: string): string {
  return groupDigits(digitsOf(text));
}

/** Rejects characters such as a decimal point: `tomanToIrr` drops them, so that "1.5" would become 15. */
export function isTomanText(text: string): boolean {
  return /^[0-9۰-۹٠-٩,،٬\s]*$/.test(text) && /[0-9۰-۹٠-٩]/.test(text);
}

export function tomanToIrr(text: string): number {
  return Number(digitsOf(text)) * 10;
}

export function irrToToman(irr: number): string {
  return formatTomanInput(String(Math.floor(irr / 10)));
}

/** Rounds to a multiple of 10,000; a positive amount never becomes 0. */
export function roundToTenThousandToman(toman: number): number {
  if (toman <= 0) return 0;
  return Math.max(Math.round(toman / ROUNDING_STEP), 1) * ROUNDING_STEP;
}

export function irrToRoundedToman(irr: number): number {
  return roundToTenThousandToman(Math.floor(irr / 10));
}

function digitsOf(text: string): string {
  return fromPersianDigits(text)
    .replace(/[^0-9]/g, '')
    .replace(/^0+(?=[0-9])/, '');
}

function groupDigits(digits: string): string {
  return digits.replace(/\B(?=([0-9]{3})+$)/g, ',');
}
