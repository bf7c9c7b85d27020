import { latinDigits } from '@/core/digits';

const SEPARATORS = /[\s()-]/g;

/** Converts a phone number or code to what the service accepts: ASCII digits without separators. */
export function normalizePhoneNumber(text: string): string {
  return latinDigits(text).replace(SEPARATORS, '');
}

/** Returns the error message for an invalid value, or undefined. */
type InputCheck = (value: string) => string | undefined;

export const validateEmail: InputCheck = (value) =>
  /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(value.trim()) ? undefined : 'ایمیل را درست وارد کنید.';

export const validatePassword: InputCheck = ({ length }) => {
  if (length < 8) return 'رمز عبور باید حداقل ۸ نویسه باشد.';
  return length > 128 ? 'رمز عبور باید حداکثر ۱۲۸ نویسه باشد.' : undefined;
};

export function validateConfirmation(
  confirmation: string,
  password: string,
  message = 'تکرار رمز عبور یکسان نیست.',
): string | undefined {
  return confirmation === password ? undefined : message;
}

export const validatePhoneNumber: InputCheck = (value) =>
  /^(0|\+?98)\d{10}$/.test(normalizePhoneNumber(value)) ? undefined : 'شماره موبایل را درست وارد کنید.';

export const validateOtpCode: InputCheck = (value) =>
  /^\d{6}$/.test(normalizePhoneNumber(value)) ? undefined : 'کد ورود باید ۶ رقم باشد.';
