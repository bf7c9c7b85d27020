import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Sign-in, reauthentication, account deletion, and the devices that receive notifications. */
export const accountErrors = {
  AUTH_INVALID_CREDENTIALS: {
    title: { fa: 'ورود انجام نشد', en: 'Sign-in failed' },
    message: { fa: 'ایمیل یا رمز عبور درست نیست.', en: 'The email or password is incorrect.' },
  },
  AUTH_OTP_INVALID_OR_EXPIRED: {
    title: { fa: 'کد ورود معتبر نیست', en: 'Invalid sign-in code' },
    message: { fa: 'کد ورود معتبر نیست یا منقضی شده است.', en: 'The code is invalid or has expired.' },
  },
  AUTH_EMAIL_ALREADY_REGISTERED: {
    title: { fa: 'حساب موجود است', en: 'Account already exists' },
    message: { fa: 'این ایمیل قبلاً ثبت شده است.', en: 'An account already exists for this email.' },
  },
  AUTH_SESSION_EXPIRED: {
    title: { fa: 'نشست منقضی شده است', en: 'Session expired' },
    message: { fa: 'نشست شما منقضی شده است. دوباره وارد شوید.', en: 'Your session has expired. Sign in again.' },
  },
  AUTH_RATE_LIMITED: {
    title: { fa: 'درخواست‌های زیاد', en: 'Too many requests' },
    message: {
      fa: 'درخواست‌های ورود زیاد است. کمی بعد دوباره تلاش کنید.',
      en: 'Too many sign-in requests. Try again later.',
    },
  },
  AUTH_GOOGLE_FAILED: {
    title: { fa: 'ورود با گوگل انجام نشد', en: 'Google sign-in failed' },
    message: {
      fa: 'ورود با گوگل انجام نشد. دوباره تلاش کنید.',
      en: 'Google sign-in could not be completed. Try again.',
    },
  },
  AUTH_APPLE_FAILED: {
    title: { fa: 'ورود با اپل انجام نشد', en: 'Apple sign-in failed' },
    message: {
      fa: 'ورود با اپل انجام نشد. دوباره تلاش کنید.',
      en: 'Apple sign-in could not be completed. Try again.',
    },
  },
  AUTH_GOOGLE_ACCOUNT_CONFLICT: {
    title: { fa: 'ورود با گوگل انجام نشد', en: 'Google sign-in conflict' },
    message: {
      fa: 'این حساب گوگل به حساب دیگری متصل است.',
      en: 'This Google account is linked to another account.',
    },
  },
  AUTH_APPLE_ACCOUNT_CONFLICT: {
    title: { fa: 'ورود با اپل انجام نشد', en: 'Apple sign-in conflict' },
    message: {
      fa: 'این حساب اپل به حساب دیگری متصل است.',
      en: 'This Apple account is linked to another account.',
    },
  },
  AUTH_APPLE_PLATFORM_UNSUPPORTED: {
    title: { fa: 'ورود با اپل در دسترس نیست', en: 'Apple sign-in is unavailable' },
    message: { fa: 'ورود با اپل فقط در iOS در دسترس است.', en: 'Apple sign-in is available only on iOS.' },
  },
  AUTH_PASSWORD_RESET_INVALID: {
    title: { fa: 'لینک بازنشانی معتبر نیست', en: 'Password reset link is invalid' },
    message: {
      fa: 'لینک بازنشانی رمز عبور معتبر نیست یا منقضی شده است.',
      en: 'The password reset link is invalid or has expired.',
    },
  },
  AUTH_EMAIL_VERIFICATION_INVALID: {
    title: { fa: 'لینک تأیید معتبر نیست', en: 'Verification link is invalid' },
    message: {
      fa: 'لینک تأیید ایمیل معتبر نیست یا منقضی شده است.',
      en: 'The email verification link is invalid or has expired.',
    },
  },
  RECENT_AUTHENTICATION_REQUIRED: {
    title: { fa: 'تأیید دوباره هویت لازم است', en: 'Recent sign-in required' },
    message: { fa: 'برای ادامه، دوباره وارد حساب شوید.', en: 'Sign in again to continue.' },
  },
  INVALID_REAUTHENTICATION: {
    title: { fa: 'تأیید هویت انجام نشد', en: 'Reauthentication failed' },
    message: { fa: 'رمز عبور درست نیست.', en: 'The password is not correct.' },
  },
  AUTHENTICATION_REQUIRED: {
    title: { fa: 'ابتدا وارد حساب شوید', en: 'Sign in first' },
    message: {
      fa: 'این بخش فقط پس از ورود باز می‌شود. وارد حساب خود شوید و ادامه دهید.',
      en: 'This part opens only after you sign in. Sign in to your account and continue.',
    },
  },
  BEARER_AUTHENTICATION_REQUIRED: {
    title: { fa: 'ورود شما تأیید نشد', en: 'Your sign-in was not confirmed' },
    message: {
      fa: 'سرویس نتوانست ورود شما را تأیید کند. از حساب خارج شوید و دوباره وارد شوید.',
      en: 'The service could not confirm your sign-in. Sign out, then sign in again.',
    },
  },
  TRUSTED_ORIGIN_REQUIRED: {
    title: { fa: 'نشانی شناخته نشد', en: 'Address not recognized' },
    message: {
      fa: 'این درخواست از نشانی ناشناسی رسید و برای امنیت شما پذیرفته نشد. کروانتا را از نشانی رسمی آن باز کنید.',
      en: 'This request came from an unknown address and was refused to keep you safe. Open Korvanta from its official address.',
    },
  },
  ACCOUNT_DELETION_NOT_ENABLED: {
    title: { fa: 'حذف حساب فعال نیست', en: 'Account deletion is not available' },
    message: {
      fa: 'حذف حساب از داخل اپلیکیشن هنوز فعال نیست. از بخش پشتیبانی درخواست دهید تا آن را برایتان پیگیری کنیم.',
      en: 'Accounts cannot be deleted from within the app yet. Ask our support team and we will take care of it.',
    },
  },
  NO_PENDING_DELETION: {
    title: { fa: 'درخواست حذفی در جریان نیست', en: 'No deletion is pending' },
    message: {
      fa: 'حساب شما در صف حذف نیست و چیزی برای لغو وجود ندارد. می‌توانید مثل همیشه از آن استفاده کنید.',
      en: 'Your account is not waiting to be deleted, so there is nothing to cancel. You can keep using it as usual.',
    },
  },
  GRACE_PERIOD_EXPIRED: {
    title: { fa: 'مهلت لغو حذف حساب تمام شده است', en: 'Account deletion grace period expired' },
    message: { fa: 'مهلت لغو حذف حساب تمام شده است.', en: 'The account deletion grace period has expired.' },
  },
  NOTIFICATION_PROVIDER_MISMATCH: {
    title: { fa: 'اعلان‌ها روی این دستگاه فعال نشد', en: 'Notifications were not turned on' },
    message: {
      fa: 'نوع سرویس اعلان این دستگاه با حساب شما هماهنگ نیست. اپلیکیشن را به‌روزرسانی و اعلان‌ها را دوباره فعال کنید.',
      en: 'The notification service of this device does not match your account. Update the app and turn notifications on again.',
    },
  },
  NOTIFICATION_DEVICE_NOT_FOUND: {
    title: { fa: 'دستگاه ثبت نشده است', en: 'Device is not registered' },
    message: {
      fa: 'این دستگاه برای دریافت اعلان ثبت نشده است. اعلان‌ها را یک بار خاموش و دوباره روشن کنید.',
      en: 'This device is not registered for notifications. Turn notifications off and on again.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
