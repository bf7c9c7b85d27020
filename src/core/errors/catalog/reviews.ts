import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** The review desks of coaches and physicians, and the roles that give access to them. */
export const reviewErrors = {
  NUTRITION_REVIEW_NOT_CREATED: {
    title: { fa: 'بررسی برنامه غذایی ساخته نشد', en: 'Nutrition review was not created' },
    message: {
      fa: 'برنامه غذایی هنوز به صف بررسی پزشک نرسیده است. کمی بعد دوباره آن را برای بررسی بفرستید.',
      en: "The nutrition plan has not reached the physician's queue. Send it for review again later.",
    },
  },
  REVIEW_ASSIGNED_TO_ANOTHER_PHYSICIAN: {
    title: { fa: 'بررسی به پزشک دیگری اختصاص دارد', en: 'Review is assigned to another physician' },
    message: {
      fa: 'این پرونده به پزشک دیگری اختصاص داده شده است و اکنون قابل اقدام نیست.',
      en: 'This case is assigned to another physician and cannot be acted on now.',
    },
  },
  REVIEW_NOT_IN_PROGRESS: {
    title: { fa: 'بررسی در وضعیت قابل انجام نیست', en: 'Review is not in progress' },
    message: {
      fa: 'این بررسی در وضعیت قابل انجام نیست. وضعیت پرونده را دوباره بررسی کنید.',
      en: 'This review is not in an actionable state. Check the case status again.',
    },
  },
  REVIEW_ALREADY_ASSIGNED: {
    title: { fa: 'این پرونده پزشک دارد', en: 'Case already has a physician' },
    message: {
      fa: 'پیش از شما پزشکی این پرونده را برداشته است. از صف، پرونده دیگری انتخاب کنید.',
      en: 'A physician took this case before you. Choose another one from the queue.',
    },
  },
  REVIEW_NOTES_REQUIRED: {
    title: { fa: 'یادداشت بررسی خالی است', en: 'Review notes are missing' },
    message: {
      fa: 'کاربر باید دلیل تصمیم شما را بداند. یادداشت کوتاهی بنویسید و دوباره ثبت کنید.',
      en: 'The member should know the reason for your decision. Write a short note and submit it again.',
    },
  },
  INVALID_REVIEW_ACTION: {
    title: { fa: 'این کار در بررسی ممکن نیست', en: 'Action is not part of the review' },
    message: {
      fa: 'این تصمیم برای این نوع پرونده تعریف نشده است. یکی از گزینه‌های صفحه بررسی را انتخاب کنید.',
      en: 'This decision does not exist for this kind of case. Choose one of the options on the review page.',
    },
  },
  INVALID_REVIEW_TRANSITION: {
    title: { fa: 'مرحله بررسی تغییر نکرد', en: 'Review stage was not changed' },
    message: {
      fa: 'پرونده از مرحله فعلی مستقیم به این مرحله نمی‌رود. آن را دوباره باز کنید و گام بعدی را انتخاب کنید.',
      en: 'The case cannot go straight from its current stage to this one. Open it again and choose the next step.',
    },
  },
  PLAN_HARD_INVARIANTS_FAILED: {
    title: { fa: 'برنامه هنوز ایمن نیست', en: 'Plan is not safe yet' },
    message: {
      fa: 'برنامه غذایی یکی از قواعد قطعی ایمنی را زیر پا می‌گذارد و تأیید نمی‌شود. موارد مشخص‌شده را اصلاح کنید.',
      en: 'The nutrition plan breaks a firm safety rule and cannot be approved. Correct the points listed.',
    },
  },
  INVALID_DAY_SELECTION: {
    title: { fa: 'روزهای انتخابی درست نیست', en: 'Selected days are not right' },
    message: {
      fa: 'روزی که انتخاب شده در این برنامه نیست، یا هیچ روزی انتخاب نشده است. روزها را دوباره علامت بزنید.',
      en: 'A selected day is not part of this plan, or none is selected. Mark the days again.',
    },
  },
  IDEAL_REFERENCE_PLAN_CANNOT_BE_EDITED: {
    title: { fa: 'نسخه ایده‌آل ویرایش نمی‌شود', en: 'Ideal version cannot be edited' },
    message: {
      fa: 'نسخه ایده‌آل معیار مقایسه است و دست‌نخورده می‌ماند. تغییرها را در برنامه اصلی کاربر اعمال کنید.',
      en: "The ideal version is the yardstick and stays untouched. Make your changes in the member's own plan.",
    },
  },
  COACH_ROLE_REQUIRED: {
    title: { fa: 'ویژه مربیان', en: 'For coaches only' },
    message: {
      fa: 'این عملیات فقط برای مربی در دسترس است.',
      en: 'This operation is available to coaches only.',
    },
  },
  PHYSICIAN_ROLE_REQUIRED: {
    title: { fa: 'ویژه پزشکان', en: 'For physicians only' },
    message: {
      fa: 'این بخش فقط برای پزشکان کروانتا باز است. اگر پزشک هستید، با حساب پزشکی خود وارد شوید.',
      en: "This part is open to Korvanta's physicians only. If you are one, sign in with that account.",
    },
  },
  ADMIN_ROLE_REQUIRED: {
    title: { fa: 'ویژه مدیران', en: 'For administrators only' },
    message: {
      fa: 'فقط مدیر سامانه می‌تواند این کار را انجام دهد. اگر به آن نیاز دارید، از او بخواهید.',
      en: 'Only an administrator can do this. Ask one of them if you need it.',
    },
  },
  SPECIALIST_RELATIONSHIP_REQUIRED: {
    title: { fa: 'پرونده در اختیار شما نیست', en: 'Not your case' },
    message: {
      fa: 'این متخصص به پرونده موردنظر دسترسی ندارد.',
      en: 'This specialist does not have access to the requested case.',
    },
  },
  REVIEW_ALREADY_COMPLETED: {
    title: { fa: 'بررسی تکمیل شده است', en: 'Review already completed' },
    message: { fa: 'این بررسی قبلاً تکمیل شده است.', en: 'This review has already been completed.' },
  },
  REVIEW_INVALID_STATE: {
    title: { fa: 'وضعیت بررسی تغییر کرده است', en: 'Review state has changed' },
    message: {
      fa: 'این بررسی دیگر در وضعیت قابل انجام نیست. پرونده را دوباره بازخوانی کنید.',
      en: 'This review can no longer be acted on. Load the case again.',
    },
  },
  REVIEW_NOT_FOUND: {
    title: { fa: 'بررسی پیدا نشد', en: 'Review not found' },
    message: { fa: 'بررسی برنامه پیدا نشد.', en: 'The plan review was not found.' },
  },
  REVIEW_NOT_CLAIMED: {
    title: { fa: 'بررسی به نام شما نیست', en: 'Review is not claimed' },
    message: { fa: 'ابتدا باید بررسی را به نام خود ثبت کنید.', en: 'Claim the review first.' },
  },
  REVIEW_ALREADY_CLAIMED: {
    title: { fa: 'بررسی در اختیار مربی دیگری است', en: 'Review is claimed by another coach' },
    message: {
      fa: 'این بررسی در اختیار مربی دیگری است.',
      en: 'This review is currently claimed by another coach.',
    },
  },
  REVIEW_LEASE_EXPIRED: {
    title: { fa: 'مهلت بررسی تمام شده است', en: 'Review lease expired' },
    message: {
      fa: 'مهلت بررسی تمام شده است. بررسی را دوباره دریافت کنید.',
      en: 'The review lease expired. Load the review again.',
    },
  },
  STALE_DRAFT_REVISION: {
    title: { fa: 'نسخه پیش‌نویس تغییر کرده است', en: 'Draft revision changed' },
    message: {
      fa: 'نسخه پیش‌نویس تغییر کرده است. اطلاعات را دوباره دریافت کنید.',
      en: 'The draft revision changed. Reload the review.',
    },
  },
  INVALID_DRAFT: {
    title: { fa: 'پیش‌نویس قابل قبول نیست', en: 'Draft is not valid' },
    message: {
      fa: 'پیش‌نویس برنامه با محدودیت‌های فعلی سازگار نیست.',
      en: 'The draft of the plan does not respect the current limits.',
    },
  },
  EXERCISE_NOT_ALLOWED: {
    title: { fa: 'یک حرکت مجاز نیست', en: 'An exercise is not allowed' },
    message: {
      fa: 'یکی از حرکات انتخاب‌شده برای این برنامه مجاز نیست.',
      en: 'One of the chosen exercises is not allowed in this plan.',
    },
  },
  REVIEW_ALREADY_APPROVED: {
    title: { fa: 'برنامه تأیید شده است', en: 'Plan already approved' },
    message: { fa: 'این بررسی قبلاً تأیید شده است.', en: 'This review has already been approved.' },
  },
  REVIEW_ALREADY_REJECTED: {
    title: { fa: 'برنامه رد شده است', en: 'Plan already rejected' },
    message: { fa: 'این بررسی قبلاً رد شده است.', en: 'This review has already been rejected.' },
  },
  REVIEW_EXPLANATION_REQUIRED: {
    title: { fa: 'دلیل رد را بنویسید', en: 'Explain the rejection' },
    message: {
      fa: 'برای رد برنامه، توضیح مربی لازم است.',
      en: 'A plan can be rejected only with an explanation from the coach.',
    },
  },
  REVIEW_SUPERSEDED: {
    title: { fa: 'نسخه جدیدی آمده است', en: 'A newer version exists' },
    message: {
      fa: 'این بررسی با نسخه جدید برنامه جایگزین شده است.',
      en: 'A newer version of the plan has replaced this review.',
    },
  },
  PLAN_STRUCTURE_CHANGED: {
    title: { fa: 'ساختار برنامه تغییر کرده است', en: 'Plan structure was changed' },
    message: {
      fa: 'ساختار روزها و حرکت‌های برنامه نباید تغییر کند.',
      en: 'The days of the plan and the order of its exercises must stay as they are.',
    },
  },
  PRESCRIPTION_MODE_MISMATCH: {
    title: { fa: 'نوع تجویز با حرکت جور نیست', en: 'Prescription does not suit the exercise' },
    message: {
      fa: 'نوع تجویز با اطلاعات حرکت انتخاب‌شده سازگار نیست.',
      en: 'The type of prescription does not match the details of the chosen exercise.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
