/*
 * Drives the deletion screen through `openScreen`, finding fields and buttons by their Persian
 * labels and checking the texts that follow. Failures are set with `service.fail` before the press
 * that meets them. The last test calls the error and date helpers directly, without a screen.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { ApiError, parseApiErrorPayload } from '@/core/errors/apiError';
import { openScreen } from '@/testing/openScreen';
import { accountDeletionError, formatDeletionDate } from './accountDeletionApi';
import { AccountDeletionScreen } from './AccountDeletionScreen';

const typeInto = (label: string | RegExp, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const REQUEST = 'ثبت درخواست حذف';

test('account deletion needs the exact word and the right password, and can be cancelled', async () => {
  const { press, wait } = await openScreen(<AccountDeletionScreen />, { as: 'training' });
  await wait();
  // Each text differs from the expected word in one way, letter case or a leading space, and
  // either must keep the button disabled.
  for (const text of ['delete', ' DELETE']) {
    typeInto('تأیید حذف', text);
    expect(screen.getByRole('button', { name: REQUEST })).toBeDisabled();
  }
  typeInto('تأیید حذف', 'DELETE');
  typeInto(/^رمز عبور،/, 'wrong');
  await press(REQUEST);
  expect(screen.getByText('رمز عبور درست نیست.')).toBeOnTheScreen();
  // A refused request must leave the typed word in place, so that only the password has to be
  // corrected.
  expect(screen.getByLabelText('تأیید حذف').props.value).toBe('DELETE');

  typeInto(/^رمز عبور،/, 'korvanta123');
  await press(REQUEST);
  expect(screen.getByText(/^تا پیش از این زمان .*: ./)).toBeOnTheScreen();
  await press('لغو درخواست حذف');
  expect(screen.getByText('درخواست حذف لغو شد و حساب باقی می‌ماند.')).toBeOnTheScreen();
});

test('account deletion can be requested and cancelled while every GET fails', async () => {
  const { press, service, wait } = await openScreen(<AccountDeletionScreen />, { as: 'training' });
  typeInto('تأیید حذف', 'DELETE');
  // From here on, the screen can learn the new status only from the replies to its own POST
  // requests.
  service.fail({ method: 'GET', answer: { status: 500 } });
  await press(REQUEST);
  // Gives a failing refetch time to finish; the cancel button must still be there afterwards.
  await wait(5000);
  await press('لغو درخواست حذف');
  await wait(5000);
  screen.getByText('درخواست حذف لغو شد و حساب باقی می‌ماند.');
  screen.getByRole('button', { name: REQUEST });
});

test.each([
  { as: 'code', body: { code: 'RECENT_AUTHENTICATION_REQUIRED', message: 'Sign in again first.' } },
  { as: 'detail', body: { detail: 'RECENT_AUTHENTICATION_REQUIRED' } },
])('the sign-in page opens after a 403 whose $as requires a recent sign-in', async ({ body }) => {
  const { path, press, service, wait } = await openScreen(<AccountDeletionScreen />, { as: 'training' });
  await wait();
  typeInto('تأیید حذف', 'DELETE');
  service.fail({ method: 'POST', path: '/api/v1/account-deletion', answer: { status: 403, body }, times: 1 });
  await press(REQUEST);
  await wait();
  expect(path()).toBe('/auth/sign-in');
});

test('an error code sent as the message gets its own text, and a missing date reads as unknown', () => {
  const code = 'GRACE_PERIOD_EXPIRED';
  // One error has the code as its message, the other is parsed from a `detail` field. Both must
  // lead to the same Persian text.
  for (const failure of [new ApiError(409, code), parseApiErrorPayload(409, { detail: code })]) {
    expect(accountDeletionError(failure).message).toBe('مهلت لغو حذف حساب تمام شده است.');
  }
  expect(formatDeletionDate(null)).toBe('زمان نامشخص');
});
