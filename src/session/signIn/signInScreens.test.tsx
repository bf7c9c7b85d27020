/*
 * Runs the real sign-in screens in a test router, with `fetch` answered by a token service whose
 * replies the tests choose per path. Each test opens a path, types and presses by visible label,
 * and then checks the text on the screen and the bodies that were sent. The cases centre on
 * requests that must go out once or not at all, on input that must survive a failure, and on
 * single-use links whose response was lost. Answers for requests that a screen sends on mounting
 * must be given to `open`; later ones can be changed through the returned service.
 */
import { act, fireEvent, waitFor } from '@testing-library/react-native';
import { router, Stack, useLocalSearchParams } from 'expo-router';
import { renderRouter, screen } from 'expo-router/testing-library';
import { Text } from 'react-native';
import * as device from '@/platform/device';
import { GoogleOneTapSignIn } from '@/platform/googleCredential';
import { type OneTapResponse } from '@/platform/googleCredential.types';
import { deleteSecret, writeSecret } from '@/platform/secureStore';
import { MobileAuthProvider, useMobileAuth } from '../MobileAuthProvider';
import { REFRESH_TOKEN_KEY } from '../refreshTokenStorage';
import { createTokenService, json } from '../testing/tokenService';
import { RegisterScreen } from './account/RegisterScreen';
import { VerifyEmailScreen } from './account/VerifyEmailScreen';
import { ForgotPasswordScreen } from './recovery/ForgotPasswordScreen';
import { ResetPasswordScreen } from './recovery/ResetPasswordScreen';
import { SignInScreen } from './SignInScreen';
import { isUsedLink, USED_LINK_KEY } from './useLinkToken';

const PASSWORD_PATH = '/api/v1/auth/mobile/password';
const REFRESH_PATH = '/api/v1/auth/mobile/refresh';
const SEND_CODE_PATH = '/api/v1/auth/mobile/phone/send-otp';
const VERIFY_PATH = '/api/v1/auth/email/verify';

/** Like the app, unmounts the sign-in screens as soon as the user is signed in. */
function SignedOutStack() {
  const { status } = useMobileAuth();
  return status === 'signed_out' ? <Stack /> : <Text>wait</Text>;
}

/**
 * Shows the `source` parameter, so that a test can tell whether it was carried along from the
 * sign-in path.
 */
function OnboardingPage() {
  return <Text>{`onboarding after ${useLocalSearchParams().source ?? 'sign-in'}`}</Text>;
}

async function open(path: string, answers: Record<string, () => Response> = {}) {
  const service = createTokenService();
  // Set before rendering, because session restore and email verification send their requests
  // without a press.
  Object.entries(answers).forEach(([requestPath, answer]) => service.answerWith(requestPath, answer));
  const fetch = jest.spyOn(globalThis, 'fetch').mockImplementation(service.fetch as typeof globalThis.fetch);
  renderRouter(
    {
      _layout: () => (
        <MobileAuthProvider>
          <Stack />
        </MobileAuthProvider>
      ),
      'auth/_layout': SignedOutStack,
      'auth/sign-in': () => <SignInScreen />,
      'auth/register': RegisterScreen,
      'auth/forgot-password': ForgotPasswordScreen,
      'auth/reset-password': () => <ResetPasswordScreen token="link-token" />,
      'auth/verify-email': () => <VerifyEmailScreen token="link-token" />,
      onboarding: OnboardingPage,
    },
    { initialUrl: path },
  );
  // `renderRouter` has enabled fake timers.
  jest.useRealTimers();
  await screen.findByText('کروانتا');
  // Compares only the end of the URL, so `/register` is enough. It expects a JSON body: for a
  // matching request without one, `JSON.parse` would throw.
  const sentTo = (requestPath: string) =>
    fetch.mock.calls
      .filter(([url]) => String(url).endsWith(requestPath))
      .map(([, init]) => JSON.parse(String(init?.body)) as Record<string, unknown>);
  return { service, sentTo };
}

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
/**
 * Returns a function, so that each request gets a new response: a response body can be read only
 * once.
 */
const refusal = (status: number) => () => json({ detail: 'refused' }, status);

// The secure store may still hold what an earlier test wrote. A leftover refresh token would start
// a session restore.
beforeEach(() => Promise.all([REFRESH_TOKEN_KEY, USED_LINK_KEY].map(deleteSecret)));

test('a password sign-in is sent once, keeps the password after a 401 and then opens the onboarding', async () => {
  const { service, sentTo } = await open('/auth/sign-in?source=public-onboarding');
  // Submits the empty form: validation has to stop it before any request.
  press('ورود به کروانتا');
  await screen.findByText('رمز عبور را وارد کنید.');
  expect(sentTo(PASSWORD_PATH)).toEqual([]);

  service.answerWith(PASSWORD_PATH, refusal(401));
  // The radio button for email has the same name, so the text field is picked by its change
  // handler.
  const emailField = screen.getAllByLabelText('ایمیل').find(({ props }) => props.onChangeText);
  fireEvent.changeText(emailField!, ' sara@mail.example ');
  type('رمز عبور', ' korvanta ');
  press('ورود به کروانتا');
  // Submits again while the first request is running. Only one may be sent, with the email trimmed
  // and the spaces of the password kept.
  fireEvent(screen.getByLabelText('رمز عبور'), 'submitEditing');
  await screen.findByText('ایمیل یا رمز عبور درست نیست.');
  expect(sentTo(PASSWORD_PATH)).toEqual([
    expect.objectContaining({ email: 'sara@mail.example', password: ' korvanta ' }),
  ]);
  expect(screen.getByLabelText('رمز عبور').props.value).toBe(' korvanta ');

  // The retry uses the values still in the form, and the `source` of the opened path must reach
  // the onboarding.
  service.answerNormally();
  press('ورود به کروانتا');
  await screen.findByText('onboarding after public-onboarding');
});

test('a phone sign-in accepts Persian digits, resends the code and survives a switch to email', async () => {
  const { service, sentTo } = await open('/auth/sign-in');
  // Two seconds keep the countdown visible, yet short enough to wait for.
  service.answerWith(SEND_CODE_PATH, () => json({ retry_after_seconds: 2 }));
  fireEvent.press(screen.getByRole('radio', { name: 'شماره موبایل' }));
  fireEvent.changeText(screen.getByPlaceholderText('۰۹۱۲۳۴۵۶۷۸۹'), '۰۹۱۲ ۳۴۵ ۶۷۸۹');
  press('ارسال کد ورود');
  await screen.findByText('ارسال مجدد تا ۲ ثانیه');
  expect(sentTo(SEND_CODE_PATH)).toEqual([{ phone_number: '09123456789' }]);

  // Five digits where six are needed: the error comes from the form, and no verification request
  // is sent.
  type('کد ورود', '۱۲۳۴۵');
  press('تأیید و ورود');
  await screen.findByText('کد ورود باید ۶ رقم باشد.');
  // Switching to email and back drops the validation error, but keeps the phone number, now in
  // Latin digits and locked.
  fireEvent.press(screen.getByRole('radio', { name: 'ایمیل' }));
  fireEvent.press(screen.getByRole('radio', { name: 'شماره موبایل' }));
  expect(screen.queryByText('کد ورود باید ۶ رقم باشد.')).toBeNull();
  expect(screen.getByPlaceholderText('۰۹۱۲۳۴۵۶۷۸۹').props).toMatchObject({ value: '09123456789', editable: false });

  // `press` throws until a button with this name exists, so `waitFor` repeats it until the
  // countdown has ended. The default timeout of one second would be too short.
  await waitFor(() => press('ارسال مجدد کد'), { timeout: 4000 });
  await waitFor(() => expect(sentTo(SEND_CODE_PATH)).toHaveLength(2));
  type('کد ورود', '۱۲۳۴۵۶');
  await waitFor(() => press('تأیید و ورود'));
  await screen.findByText('onboarding after sign-in');
  // Exactly one request: the attempt with five digits must not appear here.
  expect(sentTo('/verify-otp')).toEqual([expect.objectContaining({ code: '123456', phone_number: '09123456789' })]);
});

test('a failed session restore can be retried without losing the typed password', async () => {
  // With a stored refresh token, the provider tries to restore the session on opening, and gets a
  // 503.
  await writeSecret(REFRESH_TOKEN_KEY, 'refresh-1');
  const { service } = await open('/auth/sign-in', { [REFRESH_PATH]: refusal(503) });
  await screen.findByText(/بازیابی نشست انجام نشد/);
  type('رمز عبور', 'korvanta');
  press('تلاش دوباره');
  // Checked without waiting, so the button has to turn busy at once. The next line waits for the
  // second failure, after which the password must still be there.
  expect(screen.getByRole('button', { name: 'تلاش دوباره' })).toBeBusy();
  await waitFor(() => expect(screen.getByRole('button', { name: 'تلاش دوباره' })).not.toBeBusy());
  expect(screen.getByLabelText('رمز عبور').props.value).toBe('korvanta');

  service.answerNormally();
  press('تلاش دوباره');
  // The signed-out stack is gone, so the restore has succeeded.
  await screen.findByText('wait');
});

test('the Google button says that it is not set up in a build without client IDs', async () => {
  await open('/auth/sign-in');
  press('ادامه با گوگل');
  await screen.findByText('ورود با گوگل در این محیط پیکربندی نشده است.');
});

test('a Google response that arrives after another sign-in is ignored', async () => {
  jest.spyOn(device, 'applicationExtra').mockReturnValue({ googleAndroidClientId: 'phone', googleWebClientId: 'web' });
  // Holds the resolver of the pending Google sign-in, so that the test decides when the response
  // arrives.
  let answer: (chosen: OneTapResponse) => void;
  Object.assign(GoogleOneTapSignIn, {
    configure() {},
    checkPlayServices: async () => undefined,
    signIn: () => new Promise<OneTapResponse>((resolve) => (answer = resolve)),
  });
  const { sentTo } = await open('/auth/sign-in', { '/api/v1/auth/register': () => json({}) });
  press('ادامه با گوگل');
  // Until `signIn` has been called there is nothing to answer, and leaving the screen earlier
  // would test another case.
  await waitFor(() => expect(answer).toBeDefined());
  act(() => router.replace('/auth/register'));
  type('ایمیل', 'sara@mail.example');
  type('رمز عبور', 'korvanta1');
  type('تکرار رمز عبور', 'korvanta1');
  press('ساخت حساب');
  await screen.findByText('onboarding after sign-in');
  // The user is already signed in by registration. The asynchronous `act` lets follow-up work run,
  // so that a wrongly sent token would show up in the check below.
  await act(async () => answer({ type: 'success', data: { idToken: 'of somebody else' } }));
  expect(sentTo('/mobile/google')).toEqual([]);
});

test('a registration needs the same password twice', async () => {
  const { service, sentTo } = await open('/auth/register');
  service.answerWith('/api/v1/auth/register', () => json({}));
  type('ایمیل', 'sara@mail.example');
  type('رمز عبور', 'korvanta1');
  type('تکرار رمز عبور', 'korvanta2');
  press('ساخت حساب');
  await screen.findByText('تکرار رمز عبور یکسان نیست.');
  expect(sentTo('/register')).toEqual([]);

  type('تکرار رمز عبور', 'korvanta1');
  press('ساخت حساب');
  await screen.findByText('onboarding after sign-in');
  // The repeated password is only compared on the device; it isn't part of the request.
  expect(sentTo('/register')).toEqual([{ email: 'sara@mail.example', password: 'korvanta1' }]);
});

test('a failed request for another recovery link removes the earlier success message', async () => {
  const { service } = await open('/auth/forgot-password');
  service.answerWith('/api/v1/auth/forgot-password', () => json(null));
  type('ایمیل', 'sara@mail.example');
  press('ارسال لینک بازیابی');
  // Kept to check later that this very element has been removed.
  const sent = await screen.findByText(/لینک بازیابی ارسال شده است/);

  service.answerWith('/api/v1/auth/forgot-password', refusal(429));
  press('ارسال لینک بازیابی');
  await screen.findByText('درخواست‌های ورود زیاد است. کمی بعد دوباره تلاش کنید.');
  expect(sent).not.toBeOnTheScreen();
});

test('a new password is sent once, even if the form is submitted again before the re-render', async () => {
  const { service, sentTo } = await open('/auth/reset-password');
  service.answerWith('/api/v1/auth/reset-password', () => json(null));
  type('رمز عبور جدید', 'korvanta2');
  type('تکرار رمز عبور جدید', 'korvanta2');
  // Taken before the press, so this handler still sees an editable form and zero shown runs. The
  // ref in `useAuthAction` already counts one run by then, and that difference stops it.
  const { onSubmitEditing: pressReturnKey } = screen.getByLabelText('تکرار رمز عبور جدید').props;
  press('ذخیره رمز عبور جدید');
  await screen.findByText('رمز عبور با موفقیت تغییر کرد.');
  // A second press before the re-render would still call this old handler. It must not send another request.
  await act(async () => pressReturnKey());
  expect(sentTo('/reset-password')).toEqual([{ password: 'korvanta2', token: 'link-token' }]);
  expect(screen.queryByRole('button', { name: 'ذخیره رمز عبور جدید' })).toBeNull();
  expect(screen.getByLabelText('رمز عبور جدید').props.editable).toBe(false);
});

test('a 400 after a lost response says that the new password may have been saved', async () => {
  const { service } = await open('/auth/reset-password');
  // No response arrives, so the server may or may not have saved the password. `useLinkToken`
  // remembers this for the next attempt.
  service.answerWith('/api/v1/auth/reset-password', () => Promise.reject(new TypeError('Failed to fetch')));
  type('رمز عبور جدید', 'korvanta2');
  type('تکرار رمز عبور جدید', 'korvanta2');
  press('ذخیره رمز عبور جدید');
  // A press during the first request would be ignored, so its end is awaited.
  await waitFor(() => expect(screen.getByRole('button', { name: 'ذخیره رمز عبور جدید' })).not.toBeBusy());
  service.answerWith('/api/v1/auth/reset-password', refusal(400));
  press('ذخیره رمز عبور جدید');
  await screen.findByText(/شاید رمز عبور جدید همان بار قبل ذخیره شده باشد/);
  press('بازگشت به ورود');
  await screen.findByText('خوش برگشتی');
});

// A 200 alone doesn't prove success: JSON or an empty body counts, an HTML page from a network
// login doesn't.
test.each([
  { reply: 'JSON', answer: () => json({ message: 'ok' }), isDone: true },
  { reply: 'an empty body', answer: () => new Response('', { status: 200 }), isDone: true },
  { reply: 'a Wi-Fi login page', answer: () => new Response('<html>Log in</html>'), isDone: false },
])('a password reset answered with $reply shows the success message: $isDone', async ({ answer, isDone }) => {
  const { service, sentTo } = await open('/auth/reset-password');
  service.answerWith('/api/v1/auth/reset-password', answer);
  type('رمز عبور جدید', 'korvanta2');
  type('تکرار رمز عبور جدید', 'korvanta2');
  press('ذخیره رمز عبور جدید');
  // Two waits are needed: before the request starts there is no busy button either, so the second
  // alone could pass too early. It ends when the button is idle after an error or gone after
  // success.
  await waitFor(() => expect(sentTo('/reset-password')).not.toEqual([]));
  await waitFor(() => expect(screen.queryByRole('button', { name: 'ذخیره رمز عبور جدید', busy: true })).toBeNull());
  expect(screen.queryByText('رمز عبور با موفقیت تغییر کرد.') !== null).toBe(isDone);
  expect(sentTo('/reset-password')).toHaveLength(1);
});

test('a 400 after a 502 says that the email may already be verified', async () => {
  // The 502 leaves open whether the token was redeemed, so the following 400 may mean that it
  // already was. Without the 502, as in the next test, a 400 is a plain refusal.
  const { service } = await open('/auth/verify-email', { [VERIFY_PATH]: refusal(502) });
  await screen.findByRole('button', { name: 'دوباره تلاش کن' });
  service.answerWith(VERIFY_PATH, refusal(400));
  press('دوباره تلاش کن');
  await screen.findByText(/شاید ایمیلت همان بار قبل تأیید شده باشد/);
});

test('a verification link that gets a 400 cannot be retried and is remembered as used', async () => {
  await open('/auth/verify-email', { [VERIFY_PATH]: refusal(400) });
  await screen.findByText('لینک تأیید معتبر نیست یا منقضی شده است.');
  expect(screen.queryByRole('button', { name: 'دوباره تلاش کن' })).toBeNull();
  // Only the last 16 characters are compared, here `token=link-token`.
  expect(await isUsedLink('/auth/verify-email?token=link-token')).toBe(true);
});

test('a verification that gets a 503 can be retried, and then marks its link as used', async () => {
  const { service } = await open('/auth/verify-email', { [VERIFY_PATH]: refusal(503) });
  await screen.findByText('سرویس موقتاً در دسترس نیست. کمی بعد دوباره تلاش کنید.');
  // A 503 says nothing about the link, so it must stay usable.
  expect(await isUsedLink('/auth/verify-email?token=link-token')).toBe(false);
  service.answerWith(VERIFY_PATH, () => json(null));
  press('دوباره تلاش کن');
  expect(screen.getByRole('button', { name: 'دوباره تلاش کن' })).toBeBusy();
  await screen.findByText('ایمیل با موفقیت تأیید شد.');
  expect(await isUsedLink('/auth/verify-email?token=link-token')).toBe(true);
  expect(await isUsedLink('/auth/verify-email?token=another-one')).toBe(false);
});
