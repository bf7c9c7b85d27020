import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Logging food, estimating it from a photo, food prices, and access to private files. */
export const foodLogErrors = {
  CONSUMPTION_ENTRY_NOT_FOUND: {
    title: { fa: 'این غذا در گزارش روز نیست', en: 'Entry is not in the log' },
    message: {
      fa: 'اگر این غذا را خورده‌اید، دوباره ثبتش کنید؛ در گزارش روز پیدا نشد.',
      en: 'If you did eat this food, log it again; the entry was not found.',
    },
  },
  USE_PLANNED_MEAL_ADJUSTMENT: {
    title: { fa: 'این وعده در برنامه شماست', en: 'This meal is in your plan' },
    message: {
      fa: 'وعده‌های برنامه جداگانه ثبت نمی‌شوند تا دو بار حساب نشوند. همان وعده را باز و مقدارش را تنظیم کنید.',
      en: 'Planned meals are not logged separately, so that they do not count twice. Open the meal and adjust its amount.',
    },
  },
  PORTION_RATIO_REQUIRED: {
    title: { fa: 'چقدر از وعده را خوردید؟', en: 'How much of the meal did you eat?' },
    message: {
      fa: 'مقدار خورده‌شده از این وعده مشخص نیست. سهمی را که خورده‌اید انتخاب و دوباره ثبت کنید.',
      en: 'We do not know how much of this meal you ate. Choose the share and save it again.',
    },
  },
  INVALID_DATE_RANGE: {
    title: { fa: 'بازه تاریخ درست نیست', en: 'Date range is not right' },
    message: {
      fa: 'تاریخ پایان پیش از تاریخ شروع است یا بازه بیش از حد بلند شده است. تاریخ‌ها را اصلاح کنید.',
      en: 'The end comes before the start, or the range is too long. Correct the dates.',
    },
  },
  INVALID_IDEMPOTENCY_KEY: {
    title: { fa: 'ثبت ناتمام ماند', en: 'Saving was not completed' },
    message: {
      fa: 'سرویس این درخواست را نشناخت و چیزی ثبت نکرد. صفحه را ببندید، دوباره باز کنید و از نو ثبت کنید.',
      en: 'The service did not recognize this request and saved nothing. Close the page, open it again and save once more.',
    },
  },
  ENTRY_GRAMS_REQUIRED: {
    title: { fa: 'وزن غذا را وارد کنید', en: 'Enter the weight of the food' },
    message: {
      fa: 'بدون وزن، کالری این غذا حساب نمی‌شود. مقدار آن را به گرم بنویسید.',
      en: 'The calories of this food cannot be worked out without its weight. Enter the amount in grams.',
    },
  },
  FOOD_PHOTO_PROVIDER_UNAVAILABLE: {
    title: { fa: 'تخمین از روی عکس در دسترس نیست', en: 'Photo estimates are unavailable' },
    message: {
      fa: 'فعلاً نمی‌توانیم غذا را از روی عکس بشناسیم. آن را دستی ثبت کنید یا کمی بعد دوباره عکس بفرستید.',
      en: 'We cannot recognize food from photos right now. Enter it by hand, or send the photo again later.',
    },
  },
  FOOD_PHOTO_ESTIMATE_NOT_FOUND: {
    title: { fa: 'نتیجه این عکس پیدا نشد', en: 'Photo estimate not found' },
    message: {
      fa: 'تخمین این عکس دیگر در دسترس نیست. از وعده دوباره عکس بگیرید یا غذا را دستی ثبت کنید.',
      en: 'The estimate for this photo is no longer available. Take another photo of the meal or enter it by hand.',
    },
  },
  FOOD_PHOTO_ESTIMATION_DISABLED: {
    title: { fa: 'تخمین از روی عکس خاموش است', en: 'Photo estimates are turned off' },
    message: {
      fa: 'این امکان برای حساب شما روشن نیست. غذا را با جست‌وجو در فهرست ثبت کنید.',
      en: 'This feature is not turned on for your account. Log the food by searching the list.',
    },
  },
  FOOD_PHOTO_TOO_LARGE: {
    title: { fa: 'عکس غذا سنگین است', en: 'Food photo is too large' },
    message: {
      fa: 'حجم این عکس برای ارسال زیاد است. عکس را با کیفیت پایین‌تر بگیرید و دوباره بفرستید.',
      en: 'This photo is too big to send. Take it at a lower quality and send it again.',
    },
  },
  FOOD_PHOTO_ITEM_NOT_FOUND: {
    title: { fa: 'این غذا در نتیجه عکس نیست', en: 'Item is not in the estimate' },
    message: {
      fa: 'نتیجه عکس را دوباره باز کنید؛ غذایی که ویرایش می‌کردید پیدا نشد.',
      en: 'Open the photo estimate again; the item you were editing was not found.',
    },
  },
  FOOD_PRICE_RESEARCH_NOT_CONFIGURED: {
    title: { fa: 'استعلام قیمت راه‌اندازی نشده است', en: 'Price research is not set up' },
    message: {
      fa: 'سرویس استعلام قیمت غذا هنوز تنظیم نشده است. آن را در تنظیمات هوش مصنوعی پنل ادمین فعال کنید.',
      en: 'The food price service has not been configured yet. Enable it in the AI settings of the admin panel.',
    },
  },
  FOOD_PRICE_REFRESH_INVALID: {
    title: { fa: 'به‌روزرسانی قیمت پذیرفته نشد', en: 'Price update was not accepted' },
    message: {
      fa: 'برای این غذاها نمی‌توان قیمت تازه گرفت. فهرست انتخاب‌شده را بازبینی و دوباره استعلام کنید.',
      en: 'New prices cannot be fetched for these foods. Review your selection and ask again.',
    },
  },
  FOOD_PRICE_RESEARCH_FAILED: {
    title: { fa: 'قیمت تازه‌ای به دست نیامد', en: 'No new prices were found' },
    message: {
      fa: 'استعلام قیمت به نتیجه نرسید و قیمت‌های قبلی تغییری نکرد. کمی بعد دوباره استعلام کنید.',
      en: 'The price research gave no result, so the earlier prices stay in place. Run it again later.',
    },
  },
  FOOD_PHOTO_STORAGE_UNAVAILABLE: {
    title: { fa: 'عکس غذا ذخیره نشد', en: 'Food photo was not saved' },
    message: {
      fa: 'محل نگه‌داری عکس‌ها موقتاً در دسترس نیست. عکس را در گوشی نگه دارید و کمی بعد بفرستید.',
      en: 'Photos cannot be stored at the moment. Keep this one on your phone and send it later.',
    },
  },
  INVALID_FOOD_PHOTO: {
    title: { fa: 'این عکس قابل استفاده نیست', en: 'This photo cannot be used' },
    message: {
      fa: 'فایل انتخاب‌شده عکس سالمی نیست یا فرمت آن را نمی‌شناسیم. عکس دیگری از غذا بگیرید.',
      en: 'The file is damaged or in a format we do not know. Take another photo of the food.',
    },
  },
  UNRESOLVED_ITEMS_REQUIRE_EDIT: {
    title: { fa: 'چند غذا شناخته نشده است', en: 'Some foods were not recognized' },
    message: {
      fa: 'بعضی غذاهای این عکس هنوز نام یا مقدار ندارند. آن‌ها را اصلاح یا حذف کنید و بعد وعده را ثبت کنید.',
      en: 'Some foods in this photo still lack a name or an amount. Correct or remove them, then save the meal.',
    },
  },
  INVALID_STORAGE_KEY: {
    title: { fa: 'نشانی فایل درست نیست', en: 'File address is not valid' },
    message: {
      fa: 'فایلی که باز کردید از این نشانی در دسترس نیست. آن را از صفحه اصلی‌اش دوباره باز کنید.',
      en: 'The file you opened is not available at this address. Open it again from the page it belongs to.',
    },
  },
  PRIVATE_ACCESS_TOKEN_REQUIRED: {
    title: { fa: 'این فایل خصوصی است', en: 'This file is private' },
    message: {
      fa: 'لینک این فایل اجازه دسترسی ندارد یا منقضی شده است. فایل را از داخل اپلیکیشن باز کنید.',
      en: 'The link to this file carries no permission, or has expired. Open the file from within the app.',
    },
  },
  THIRD_PARTY_PROCESSING_CONSENT_REQUIRED: {
    title: { fa: 'رضایت شما لازم است', en: 'Your consent is needed' },
    message: {
      fa: 'عکس غذا را سرویسی بیرون از کروانتا تحلیل می‌کند و بدون رضایت شما ارسال نمی‌شود. اگر موافقید، پردازش عکس را فعال کنید.',
      en: 'Food photos are analyzed by a service outside Korvanta and never sent without your consent. If you agree, turn on photo processing.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
