import { fireEvent, screen } from '@testing-library/react-native';
import { ApiError, parseApiErrorPayload } from '@/core/errors/apiError';
import { openScreen } from '@/testing/openScreen';
import { accountDeletionError, formatDeletionDate } from './accountDeletionApi';
import { AccountDeletionScreen } from './AccountDeletionScreen';

const typeInto = (label: string | RegExp, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const REQUEST = 'ثبت درخواست حذف';

test('only the exact word asks for the deletion, which can be taken back', async () => {
  const { press, wait } = await openScreen(<AccountDeletionScreen />, { as: 'training' });
  await wait();
  for (const text of ['delete', ' DELETE']) {
    typeInto('تأیید حذف', text);
    expect(screen.getByRole('button', { name: REQUEST })).toBeDisabled();
  }
  typeInto('تأیید حذف', 'DELETE');
  typeInto(/^رمز عبور،/, 'wrong');
  await press(REQUEST);
  expect(screen.getByText('رمز عبور درست نیست.')).toBeOnTheScreen();
  expect(screen.getByLabelText('تأیید حذف').props.value).toBe('DELETE');

  typeInto(/^رمز عبور،/, 'korvanta123');
  await press(REQUEST);
  expect(screen.getByText(/^تا پیش از این زمان .*: ./)).toBeOnTheScreen();
  await press('لغو درخواست حذف');
  expect(screen.getByText('درخواست حذف لغو شد و حساب باقی می‌ماند.')).toBeOnTheScreen();
});

test('the replies show also when every reading fails from the press on', async () => {
  const { press, service, wait } = await openScreen(<AccountDeletionScreen />, { as: 'training' });
  typeInto('تأیید حذف', 'DELETE');
  service.fail({ method: 'GET', answer: { status: 500 } });
  await press(REQUEST);
  await wait(5000);
  await press('لغو درخواست حذف');
  await wait(5000);
  screen.getByText('درخواست حذف لغو شد و حساب باقی می‌ماند.');
  screen.getByRole('button', { name: REQUEST });
});

test.each([
  { as: 'a code', body: { code: 'RECENT_AUTHENTICATION_REQUIRED', message: 'Sign in again first.' } },
  { as: 'a text', body: { detail: 'RECENT_AUTHENTICATION_REQUIRED' } },
])('a sign-in that is too old, reported as $as, ends on the sign-in page', async ({ body }) => {
  const { path, press, service, wait } = await openScreen(<AccountDeletionScreen />, { as: 'training' });
  await wait();
  typeInto('تأیید حذف', 'DELETE');
  service.fail({ method: 'POST', path: '/api/v1/account-deletion', answer: { status: 403, body }, times: 1 });
  await press(REQUEST);
  await wait();
  expect(path()).toBe('/auth/sign-in');
});

test('a code that came as the message counts, and a missing date is said to be unknown', () => {
  const code = 'GRACE_PERIOD_EXPIRED';
  for (const failure of [new ApiError(409, code), parseApiErrorPayload(409, { detail: code })]) {
    expect(accountDeletionError(failure).message).toBe('مهلت لغو حذف حساب تمام شده است.');
  }
  expect(formatDeletionDate(null)).toBe('زمان نامشخص');
});
