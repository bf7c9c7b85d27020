import { signIn } from '@/core/translations/fa/signIn';

/** Imports only the sign-in texts, because the whole dictionary would delay the first screen. */
export const authCopy = signIn;

export const mobileAuthCopy = {
  registrationComplete: 'حساب شما ساخته شد. ایمیل خود را برای تأیید بررسی کنید.',
  sessionExpired: 'برای حفظ امنیت، نشست شما منقضی شد. دوباره وارد شوید.',
  startupFailed: 'بازیابی نشست انجام نشد. اتصال اینترنت را بررسی کنید و دوباره تلاش کنید.',
};

/** Shown when a link is rejected after the response to an earlier attempt was lost. */
export const perhapsRedeemedCopy = {
  password: 'شاید رمز عبور جدید همان بار قبل ذخیره شده باشد. با آن وارد شو؛ اگر نشد، یک لینک بازیابی تازه بگیر.',
  email: 'شاید ایمیلت همان بار قبل تأیید شده باشد. وارد حسابت شو و ادامه بده.',
};

/** Errors for empty fields. */
export const requiredCopy = {
  email: 'ایمیل را وارد کنید.',
  password: 'رمز عبور را وارد کنید.',
  confirmation: 'تکرار رمز عبور را وارد کنید.',
  phoneNumber: 'شماره موبایل را وارد کنید.',
  otpCode: 'کد ورود را وارد کنید.',
};
