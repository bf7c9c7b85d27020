import { authCopy, requiredCopy } from '../authCopy';
import { validateConfirmation, validateEmail, validatePassword, validatePhoneNumber } from './signInInput';

// What the fields of several forms have in common; each form adds its name and its place in the order of fields.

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

/** Digits of any keyboard are accepted; the phone offers the code of the text message by itself. */
export const codeField = {
  label: authCopy.common.otpCode,
  autoComplete: 'one-time-code',
  autoFocus: true,
  inputMode: 'numeric',
  // A `maxLength` would count the blanks of a pasted code too, and cut off its last digits.
  tidyEntry: (entry: string) => entry.replace(/[^0-9۰-۹٠-٩]/g, '').slice(0, 6),
} as const;
