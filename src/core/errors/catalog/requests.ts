/*
 * Maps error codes to the title and message shown for them, each written in Persian (fa) and
 * English (en). It is plain data with no logic, so a lookup by code gives back the entry as it
 * stands. The satisfies clause checks each entry against ErrorCatalogEntry yet keeps the exact
 * keys in the type of requestErrors; a Record<string, ...> annotation would widen them to any
 * string. The wording carries a rule too: NETWORK_ERROR and REQUEST_TIMEOUT tell the reader to try
 * again, while OUTCOME_UNKNOWN asks them to look at the current state first, because the action
 * may already have taken effect.
 */
import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/**
 * RATE_LIMITED and RATE_LIMIT_EXCEEDED both point to this one object, so an edit here changes the
 * text of both codes; to word them differently, give one its own literal. It has to stay above
 * requestErrors, whose initializer reads it while the module loads; a const declared further down
 * would throw a ReferenceError at that point. With no annotation here, its shape is checked only
 * where the two codes use it: a wrong field type is reported there, and an extra property is not
 * reported, as it would be in an entry written inline.
 */
const tooManyRequests = {
  title: { fa: 'درخواست‌های زیادی ارسال شده است', en: 'Too many requests' },
  message: {
    fa: 'درخواست‌های زیادی ارسال شده است. کمی بعد دوباره تلاش کنید.',
    en: 'Too many requests were sent. Try again later.',
  },
};

/** Errors that any request can get, with or without a response. */
export const requestErrors = {
  VALIDATION_ERROR: {
    title: { fa: 'اطلاعات معتبر نیست', en: 'Invalid information' },
    message: {
      fa: 'اطلاعات واردشده را بررسی و موارد مشخص‌شده را اصلاح کنید.',
      en: 'Check the entered information and correct the highlighted fields.',
    },
  },
  OFFLINE: {
    title: { fa: 'اتصال اینترنت در دسترس نیست', en: 'You are offline' },
    message: {
      fa: 'اتصال اینترنت در دسترس نیست. پس از اتصال دوباره تلاش کنید.',
      en: 'The internet connection is unavailable. Try again when you are connected.',
    },
  },
  NETWORK_ERROR: {
    title: { fa: 'ارتباط با سرویس برقرار نشد', en: 'Network request failed' },
    message: {
      fa: 'ارتباط با سرویس برقرار نشد. دوباره تلاش کنید.',
      en: 'The service could not be reached. Try again.',
    },
  },
  REQUEST_TIMEOUT: {
    title: { fa: 'پاسخ سرویس طول کشید', en: 'Request timed out' },
    message: {
      fa: 'پاسخ سرویس بیش از حد طول کشید. دوباره تلاش کنید.',
      en: 'The service took too long to respond. Try again.',
    },
  },
  OUTCOME_UNKNOWN: {
    title: { fa: 'معلوم نیست انجام شده باشد', en: 'It may or may not be done' },
    message: {
      fa: 'پاسخ سرویس نرسید و معلوم نیست این کار انجام شده باشد. وضعیت فعلی را ببینید و اگر انجام نشده بود، دوباره تلاش کنید.',
      en: 'No reply has come, so this may or may not be done. Look at how things stand and try again if it is not.',
    },
  },
  REQUEST_ABORTED: {
    title: { fa: 'درخواست لغو شد', en: 'Request cancelled' },
    message: { fa: 'درخواست لغو شد.', en: 'The request was cancelled.' },
  },
  INTERNAL_SERVER_ERROR: {
    title: { fa: 'خطای غیرمنتظره', en: 'Unexpected error' },
    message: {
      fa: 'انجام این عملیات با خطای غیرمنتظره روبه‌رو شد. دوباره تلاش کنید.',
      en: 'The operation encountered an unexpected error. Try again.',
    },
  },
  BAD_REQUEST: {
    title: { fa: 'درخواست معتبر نیست', en: 'Invalid request' },
    message: {
      fa: 'درخواست معتبر نیست. اطلاعات را بررسی کنید.',
      en: 'The request is invalid. Check the information and try again.',
    },
  },
  UNAUTHORIZED: {
    title: { fa: 'ورود لازم است', en: 'Sign-in required' },
    message: {
      fa: 'نشست شما منقضی شده است. دوباره وارد حساب شوید.',
      en: 'Your session has expired. Sign in again.',
    },
  },
  FORBIDDEN: {
    title: { fa: 'دسترسی وجود ندارد', en: 'Access denied' },
    message: {
      fa: 'برای این عملیات دسترسی لازم وجود ندارد.',
      en: 'You do not have access to this operation.',
    },
  },
  NOT_FOUND: {
    title: { fa: 'پیدا نشد', en: 'Not found' },
    message: { fa: 'مورد درخواست‌شده پیدا نشد.', en: 'The requested item was not found.' },
  },
  CONFLICT: {
    title: { fa: 'وضعیت تغییر کرده است', en: 'State conflict' },
    message: {
      fa: 'این عملیات با وضعیت فعلی سازگار نیست. دوباره اطلاعات را دریافت کنید.',
      en: 'This operation is not valid for the current state. Reload and try again.',
    },
  },
  RATE_LIMITED: tooManyRequests,
  RATE_LIMIT_EXCEEDED: tooManyRequests,
  BAD_GATEWAY: {
    title: { fa: 'سرویس پاسخ مناسبی نداد', en: 'Service response unavailable' },
    message: {
      fa: 'سرویس نتوانست درخواست را کامل کند. دوباره تلاش کنید.',
      en: 'The service could not complete the request. Try again.',
    },
  },
  SERVICE_UNAVAILABLE: {
    title: { fa: 'سرویس موقتاً در دسترس نیست', en: 'Service temporarily unavailable' },
    message: {
      fa: 'سرویس موقتاً در دسترس نیست. کمی بعد دوباره تلاش کنید.',
      en: 'The service is temporarily unavailable. Try again later.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
