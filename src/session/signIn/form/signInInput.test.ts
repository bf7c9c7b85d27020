/*
 * Checks the input rules of the sign-in forms: what is sent for a typed phone number, and which
 * message, if any, each validator returns.
 */
import {
  normalizePhoneNumber,
  validateConfirmation,
  validateEmail,
  validateOtpCode,
  validatePassword,
  validatePhoneNumber,
} from './signInInput';

// Covers Persian digits, Arabic digits and a no-break space. The plus sign is not a separator, so
// it stays in the number that is sent.
test.each([
  ['۰۹۱۲ ۳۴۵-۶۷۸۹', '09123456789'],
  ['(٠٩١٢)٣٤٥٦٧٨٩', '09123456789'],
  ['+98 912\u00a0345 6789', '+989123456789'],
])('the phone number %s is sent as %s', (typed, sent) => {
  expect(normalizePhoneNumber(typed)).toBe(sent);
  expect(validatePhoneNumber(typed)).toBeUndefined();
});

/**
 * The messages are spelled out again here, so a changed text in the validators fails these tests.
 */
const phone = 'شماره موبایل را درست وارد کنید.';
const email = 'ایمیل را درست وارد کنید.';
const code = 'کد ورود باید ۶ رقم باشد.';
const short = 'رمز عبور باید حداقل ۸ نویسه باشد.';
const long = 'رمز عبور باید حداکثر ۱۲۸ نویسه باشد.';

// Each row maps typed inputs to the expected message, with undefined for accepted. The en dash in
// '0912–3456789' is refused because only the plain hyphen is a separator, and eight spaces pass as
// a password because it is not trimmed.
test.each([
  [validatePhoneNumber, { '989123456789': undefined, '02188776655': undefined }],
  [
    validatePhoneNumber,
    { '۹۱۲۳۴۵۶۷۸۹': phone, '+9891234567890': phone, '00989123456789': phone, '0912–3456789': phone },
  ],
  [validateEmail, { ' sara@mail.example ': undefined, 'a@b..c': undefined }],
  [validateEmail, { 'sara@mail': email, 'a@b@c.d': email, 'a b@c.d': email, 'a@.b': email, '': email }],
  [validateOtpCode, { '۱۲۳۴۵۶': undefined, '12 34 56': undefined, '12345': code, '1234567': code, '': code }],
  [
    validatePassword,
    { '1234567': short, '        ': undefined, ['x'.repeat(128)]: undefined, ['x'.repeat(129)]: long },
  ],
])('%p accepts or refuses each of its inputs (row %#)', (check, cases) => {
  expect(Object.fromEntries(Object.keys(cases).map((typed) => [typed, check(typed)]))).toEqual(cases);
});

test('the repeated password must match in letter case too', () => {
  expect(validateConfirmation('Korvanta1', 'Korvanta1')).toBeUndefined();
  expect(validateConfirmation('korvanta1', 'Korvanta1')).toBe('تکرار رمز عبور یکسان نیست.');
});
