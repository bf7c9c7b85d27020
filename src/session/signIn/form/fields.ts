import { authCopy, requiredCopy } from '../authCopy';
import { validateConfirmation, validateEmail, validatePassword, validatePhoneNumber } from './signInInput';

// Props for fields that appear in several forms. Each form adds the `name` and the props that `returnKey()` returns.

export const emailField = {
  label: authCopy.common.email,
  autoCapitalize: 'none',
  autoComplete: 'email',
  autoCorrect: false,
  inputMode: 'email',
  rules: { required: requiredCopy.email, validate: validateEmail },
} as const;

export const passwordField = {
  label: authCopy.common.password,
  maxLength: 128,
  secureTextEntry: true,
  rules: { required: requiredCopy.password, validate: validatePassword },
} as const;

export const confirmationRules = {
  required: requiredCopy.confirmation,
  validate: (confirmation: string, { password }: { password: string }) => validateConfirmation(confirmation, password),
};

export const phoneNumberField = {
  label: authCopy.common.phoneNumber,
  autoComplete: 'tel',
  inputMode: 'tel',
  placeholder: '۰۹۱۲۳۴۵۶۷۸۹',
  rules: { required: requiredCopy.phoneNumber, validate: validatePhoneNumber },
} as const;

/** Accepts Latin, Persian and Arabic digits; with `autoComplete`, the phone suggests the code from the text message. */
export const codeField = {
  label: authCopy.common.otpCode,
  autoComplete: 'one-time-code',
  autoFocus: true,
  inputMode: 'numeric',
  // `maxLength` would also count the spaces of a pasted code, and cut off its last digits.
  tidyEntry: (entry: string) => entry.replace(/[^0-9۰-۹٠-٩]/g, '').slice(0, 6),
} as const;
