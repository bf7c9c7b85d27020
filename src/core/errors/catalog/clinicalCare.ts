import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** Laboratory documents and requests, supplements, and the safety assessment. */
export const clinicalCareErrors = {
  INVALID_LAB_STORAGE_KEY: {
    title: { fa: 'فایل آزمایش باز نشد', en: 'Lab file could not be opened' },
    message: {
      fa: 'نشانی این فایل آزمایش درست نیست. آن را از فهرست آزمایش‌ها دوباره باز کنید.',
      en: 'The address of this lab file is not right. Open it again from the list of lab results.',
    },
  },
  INVALID_LAB_DOCUMENT: {
    title: { fa: 'این فایل آزمایش پذیرفته نشد', en: 'Lab file was not accepted' },
    message: {
      fa: 'فایل آسیب دیده است یا فرمت آن پشتیبانی نمی‌شود. برگه آزمایش را به‌صورت PDF یا عکس واضح بفرستید.',
      en: 'The file is damaged or its format is not supported. Send the lab report as a PDF or a clear photo.',
    },
  },
  LAB_STORAGE_UNAVAILABLE: {
    title: { fa: 'آزمایش ذخیره نشد', en: 'Lab result was not saved' },
    message: {
      fa: 'بایگانی آزمایش‌ها فعلاً فایل تازه‌ای نمی‌پذیرد. برگه را نگه دارید و کمی بعد دوباره بفرستید.',
      en: 'The archive is not taking new lab results right now. Keep the report and send it again later.',
    },
  },
  LAB_DOCUMENT_TOO_LARGE: {
    title: { fa: 'فایل آزمایش بزرگ است', en: 'Lab file is too large' },
    message: {
      fa: 'حجم این فایل بیشتر از حد مجاز است. صفحه‌ها را جدا یا با کیفیت پایین‌تر بفرستید.',
      en: 'This file is larger than the limit. Send the pages separately or at a lower quality.',
    },
  },
  LAB_REQUEST_NOT_FOUND: {
    title: { fa: 'درخواست آزمایش پیدا نشد', en: 'Lab request not found' },
    message: {
      fa: 'درخواست‌های آزمایش را یک بار دیگر مرور کنید؛ موردی که باز کردید پیدا نشد.',
      en: 'Look through the lab requests once more; the one you opened was not found.',
    },
  },
  MEDICAL_CONTEXT_NOT_FOUND: {
    title: { fa: 'سابقه پزشکی ثبت نشده است', en: 'No medical background on record' },
    message: {
      fa: 'اول باید پرسش‌های سلامت کامل شود؛ اطلاعات پزشکی پیدا نشد.',
      en: 'The health questions have to be completed first; the medical information was not found.',
    },
  },
  LAB_DOCUMENT_NOT_FOUND: {
    title: { fa: 'برگه آزمایش پیدا نشد', en: 'Lab document not found' },
    message: {
      fa: 'اگر این برگه آزمایش لازم است، باید دوباره فرستاده شود؛ فایل آن پیدا نشد.',
      en: 'If this lab document is needed, it has to be sent again; its file was not found.',
    },
  },
  INVALID_LAB_REQUEST_TRANSITION: {
    title: { fa: 'وضعیت درخواست آزمایش تغییر نکرد', en: 'Lab request was not changed' },
    message: {
      fa: 'درخواست آزمایش از وضعیت فعلی به وضعیت انتخاب‌شده نمی‌رود. پرونده را دوباره باز کنید و گزینه‌های موجود را ببینید.',
      en: 'The lab request cannot move from its current state to the one you chose. Open the case again to see the options.',
    },
  },
  INVALID_SUPPLEMENT_COMPOSITION: {
    title: { fa: 'ترکیب مکمل کامل نیست', en: 'Supplement contents are incomplete' },
    message: {
      fa: 'ماده مؤثر یا مقدار آن در هر واحد مکمل درست وارد نشده است. برچسب محصول را ببینید و اصلاح کنید.',
      en: 'An active ingredient or its amount per unit is not right. Check the product label and correct it.',
    },
  },
  SUPPLEMENT_SAFETY_HARD_BLOCK: {
    title: { fa: 'این مکمل برای کاربر ایمن نیست', en: 'Supplement is not safe here' },
    message: {
      fa: 'این مکمل با بیماری، دارو یا حساسیت ثبت‌شده کاربر سازگار نیست و تجویز نمی‌شود. مکمل دیگری انتخاب کنید.',
      en: 'This supplement conflicts with a condition, medicine or allergy on record and cannot be ordered. Choose another one.',
    },
  },
  SUPPLEMENT_UPPER_LIMIT_HARD_BLOCK: {
    title: { fa: 'مقدار مکمل از حد ایمن بیشتر است', en: 'Dose is above the safe limit' },
    message: {
      fa: 'این دوز همراه با غذای روزانه کاربر از سقف ایمن می‌گذرد. دوز یا دفعات مصرف را کمتر کنید.',
      en: "Together with the member's daily food, this dose passes the safe limit. Lower the dose or have it taken less often.",
    },
  },
  VERIFIED_SUPPLEMENT_OR_PLAN_NOT_FOUND: {
    title: { fa: 'مکمل یا برنامه پیدا نشد', en: 'Supplement or plan not found' },
    message: {
      fa: 'محصول تأییدشده یا برنامه غذایی این دستور پیدا نشد. مکمل را دوباره از کاتالوگ انتخاب کنید.',
      en: 'The verified product or the nutrition plan of this order was not found. Choose the supplement from the catalog again.',
    },
  },
  ASSIGNED_REVIEW_REQUIRED: {
    title: { fa: 'اول پرونده را بردارید', en: 'Take the case first' },
    message: {
      fa: 'این کار فقط برای پزشکی باز است که بررسی پرونده را بر عهده دارد. بررسی را به نام خود ثبت کنید.',
      en: 'Only the physician in charge of the review can do this. Assign the review to yourself.',
    },
  },
  SUPPLEMENT_ORDER_NOT_FOUND: {
    title: { fa: 'دستور مکمل پیدا نشد', en: 'Supplement order not found' },
    message: {
      fa: 'دستور مکملی که باز کردید پیدا نشد. فهرست دستورهای پرونده را دوباره باز کنید.',
      en: 'The supplement order you opened was not found. Open the list of orders in the case again.',
    },
  },
  INVALID_SUPPLEMENT_ORDER_TRANSITION: {
    title: { fa: 'وضعیت دستور مکمل تغییر نکرد', en: 'Supplement order was not changed' },
    message: {
      fa: 'دستوری که تمام یا متوقف شده است دوباره به جریان نمی‌افتد. در صورت نیاز، دستور تازه‌ای ثبت کنید.',
      en: 'An order that has ended or been stopped cannot be resumed. Write a new order if it is needed.',
    },
  },
  SAFETY_DECISION_NOT_FOUND: {
    title: { fa: 'ارزیابی ایمنی ثبت نشده است', en: 'Safety assessment is missing' },
    message: {
      fa: 'ارزیابی ایمنی هنوز ثبت نشده است. ابتدا ارزیابی ایمنی را کامل کنید.',
      en: 'The safety assessment has not been recorded yet. Complete it first.',
    },
    audiences: {
      physician: {
        message: {
          fa: 'بررسی این برنامه ممکن نیست چون ارزیابی ایمنی کاربر هنوز ثبت نشده است.',
          en: "This plan cannot be reviewed because the member's safety assessment has not been recorded.",
        },
      },
    },
  },
  SAFETY_SCREEN_REQUIRED: {
    title: { fa: 'چند سؤال ایمنی مانده است', en: 'A few safety questions remain' },
    message: {
      fa: 'پیش از ادامه باید مطمئن شویم برنامه به سلامت شما آسیب نمی‌زند. به پرسش‌های ایمنی پاسخ دهید.',
      en: 'Before we go on we need to be sure that a plan will not harm your health. Answer the safety questions.',
    },
  },
  NUTRITION_ESTIMATE_BLOCKED: {
    title: { fa: 'برآورد تغذیه متوقف شده است', en: 'Nutrition estimate is on hold' },
    message: {
      fa: 'نتیجه ارزیابی ایمنی اجازه برآورد خودکار کالری را نمی‌دهد. درباره رژیم خود با پزشک صحبت کنید.',
      en: 'The result of your safety assessment rules out an automatic calorie estimate. Talk to a physician about your diet.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
