import { ApiError, TransportError } from '@/core/errors/apiError';
import { authErrorMessage, type AuthErrorFlow } from './authErrorMessage';
import { GoogleSignInFlowError } from './flowErrors';

const refused = (status: number, code: string | null = null) =>
  new ApiError(status, `${status} ${code ?? 'without a code'}`, null, code);

test.each<[AuthErrorFlow, unknown, string]>([
  ['credentials', refused(401), 'ایمیل یا رمز عبور درست نیست.'],
  ['otp', refused(401, 'UNAUTHORIZED'), 'کد ورود معتبر نیست یا منقضی شده است.'],
  ['google', refused(401), 'ورود با گوگل انجام نشد. دوباره تلاش کنید.'],
  ['recovery', refused(401), 'نشست شما منقضی شده است. دوباره وارد شوید.'],
  ['recovery', refused(409, 'CONFLICT'), 'این ایمیل قبلاً ثبت شده است.'],
  ['google', refused(409), 'این حساب گوگل به حساب دیگری متصل است.'],
  ['otp', refused(429, 'RATE_LIMITED'), 'درخواست‌های ورود زیاد است. کمی بعد دوباره تلاش کنید.'],
  // A specific code takes precedence over the status.
  ['otp', refused(401, 'AUTH_GOOGLE_ACCOUNT_CONFLICT'), 'این حساب گوگل به حساب دیگری متصل است.'],
  ['google', new GoogleSignInFlowError('ورود با گوگل لغو شد.'), 'ورود با گوگل لغو شد.'],
])('the %s flow shows %p as "%s"', (flow, error, message) => {
  expect(authErrorMessage(error, flow)).toBe(message);
});

test('a lost connection is explained as an internet problem in every flow', () => {
  const messages = (['credentials', 'otp', 'google'] as const).map((flow) =>
    authErrorMessage(new TransportError('offline', 'request-1'), flow),
  );
  expect(new Set(messages).size).toBe(1);
  expect(messages[0]).toMatch(/اینترنت/);
});

test('a validation error names the invalid field', () => {
  const error = new ApiError(422, 'invalid', [{ field: 'email', code: 'invalid', message: 'bad' }], 'VALIDATION_ERROR');
  expect(authErrorMessage(error, 'recovery')).toMatch(/ایمیل/);
});
