import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** The member's profile and its photo, and the choices that a plan is based on. */
export const profileErrors = {
  PROFILE_INCOMPLETE: {
    title: { fa: 'پروفایل شما کامل نیست', en: 'Your profile is incomplete' },
    message: {
      fa: 'برای ساختن برنامه‌ای مناسب شما، چند پاسخ دیگر لازم است. پروفایل را باز و بخش‌های خالی را پر کنید.',
      en: 'A few more answers are needed before a plan can fit you. Open your profile and fill in the empty parts.',
    },
  },
  PROFILE_WEIGHT_REQUIRED: {
    title: { fa: 'وزن شما ثبت نشده است', en: 'Your weight is missing' },
    message: {
      fa: 'بدون وزن نمی‌توان برنامه را محاسبه کرد. وزن امروزتان را در پروفایل وارد کنید.',
      en: "The plan cannot be worked out without your weight. Enter today's weight in your profile.",
    },
  },
  PROFILE_HEIGHT_REQUIRED: {
    title: { fa: 'قد شما ثبت نشده است', en: 'Your height is missing' },
    message: {
      fa: 'قد شما هم در محاسبه برنامه نقش دارد. آن را در پروفایل وارد کنید.',
      en: 'Your height counts in the calculation too. Enter it in your profile.',
    },
  },
  AGE_NOT_SUPPORTED: {
    title: { fa: 'برای این سن برنامه نداریم', en: 'No plans for this age' },
    message: {
      fa: 'کروانتا هنوز برای سن شما برنامه مناسبی ندارد. اگر تاریخ تولد اشتباه ثبت شده است، آن را اصلاح کنید.',
      en: 'Korvanta does not have suitable plans for your age yet. If your date of birth is wrong, correct it.',
    },
  },
  AGE_OUT_OF_RANGE: {
    title: { fa: 'سن در بازه مجاز نیست', en: 'Age is out of range' },
    message: {
      fa: 'سنی که از تاریخ تولد به دست می‌آید در بازه مجاز نیست. سال تولد را دوباره بررسی کنید.',
      en: 'The age that follows from the date of birth is outside the supported range. Check the year of birth.',
    },
  },
  PROFILE_NOT_FOUND: {
    title: { fa: 'پروفایل پیدا نشد', en: 'Profile not found' },
    message: { fa: 'پروفایل فیتنس پیدا نشد.', en: 'The fitness profile was not found.' },
  },
  PROFILE_ALREADY_EXISTS: {
    title: { fa: 'پروفایل از قبل ساخته شده است', en: 'Profile already exists' },
    message: {
      fa: 'شما از قبل یک پروفایل دارید. همان را باز کنید و تغییرها را در آن ذخیره کنید.',
      en: 'You already have a profile. Open it and save your changes there.',
    },
  },
  SHARED_PROFILE_NOT_FOUND: {
    title: { fa: 'مشخصات پایه ثبت نشده است', en: 'Basic details are not on record' },
    message: {
      fa: 'هنوز قد، وزن و تاریخ تولدتان را به ما نگفته‌اید. آن‌ها را در پروفایل وارد کنید.',
      en: 'You have not told us your height, weight and date of birth yet. Enter them in your profile.',
    },
  },
  UNSUPPORTED_RESISTANCE_TRAINING_DAYS: {
    title: { fa: 'تعداد روزهای تمرین قدرتی مناسب نیست', en: 'Strength training days do not fit' },
    message: {
      fa: 'با این تعداد روز تمرین قدرتی در هفته نمی‌توان برنامه ساخت. تعداد دیگری انتخاب کنید.',
      en: 'A plan cannot be built on this many strength training days a week. Choose another number.',
    },
  },
  PROFILE_PHOTO_ACCESS_DENIED: {
    title: { fa: 'این عکس خصوصی است', en: 'This photo is private' },
    message: {
      fa: 'این عکس به حساب دیگری تعلق دارد و برای شما باز نمی‌شود. اگر عکس خودتان است، با همان حساب وارد شوید.',
      en: 'This photo belongs to another account and cannot be opened from yours. If it is your own, sign in with that account.',
    },
  },
  PROFILE_PHOTO_NOT_FOUND: {
    title: { fa: 'عکس پروفایل ندارید', en: 'No profile photo' },
    message: {
      fa: 'عکسی برای این پروفایل ذخیره نشده است. هر وقت خواستید، یکی انتخاب کنید.',
      en: 'No photo has been saved for this profile. Add one whenever you like.',
    },
  },
  invalid_file_size: {
    title: { fa: 'حجم عکس مجاز نیست', en: 'Image size is not allowed' },
    message: {
      fa: 'حجم عکس بیشتر از حد مجاز است. عکس کوچک‌تری انتخاب کنید.',
      en: 'The image is larger than the allowed limit. Choose a smaller image.',
    },
  },
  invalid_geometry: {
    title: { fa: 'اندازه عکس معتبر نیست', en: 'Image dimensions are invalid' },
    message: {
      fa: 'عکس باید مربعی و در اندازه مجاز باشد.',
      en: 'The image must be square and within the allowed dimensions.',
    },
  },
  unsupported_format: {
    title: { fa: 'فرمت عکس پشتیبانی نمی‌شود', en: 'Image format is not supported' },
    message: { fa: 'فرمت این عکس پشتیبانی نمی‌شود.', en: 'This image format is not supported.' },
  },
  invalid_image: {
    title: { fa: 'عکس باز نشد', en: 'Image could not be opened' },
    message: {
      fa: 'این فایل آسیب دیده است یا عکس نیست. عکس دیگری انتخاب کنید.',
      en: 'This file is damaged or is not a picture. Choose another image.',
    },
  },
  image_too_large: {
    title: { fa: 'عکس خیلی بزرگ است', en: 'Image is too large' },
    message: {
      fa: 'ابعاد عکس بیشتر از حد مجاز است. عکس کوچک‌تری انتخاب کنید.',
      en: 'The image dimensions exceed the allowed limit. Choose a smaller image.',
    },
  },
  PRODUCT_MODE_REQUIRED: {
    title: { fa: 'مسیر خود را انتخاب کنید', en: 'Choose your path' },
    message: {
      fa: 'هنوز نگفته‌اید برنامه تمرین می‌خواهید، برنامه تغذیه یا هر دو. یکی را انتخاب کنید تا ادامه دهیم.',
      en: 'You have not yet said whether you want training, nutrition or both. Choose one to continue.',
    },
  },
  HOME_TRAINING_SETUP_REQUIRED: {
    title: { fa: 'شرایط تمرین در خانه مشخص نیست', en: 'Home training details needed' },
    message: {
      fa: 'برای تمرین در خانه باید بدانیم چه وسایلی دارید. وسایل خود را در پروفایل تمرین مشخص کنید.',
      en: 'To plan training at home we need to know what equipment you have. Select it in your training profile.',
    },
  },
  PREFERRED_WEEKDAYS_INVALID: {
    title: { fa: 'روزهای تمرین هماهنگ نیست', en: 'Training days do not match' },
    message: {
      fa: 'روزهایی که انتخاب کرده‌اید با تعداد جلسه‌های هفته جور نیست. برای هر جلسه یک روز جدا انتخاب کنید.',
      en: 'The weekdays you chose do not match the number of weekly sessions. Choose a separate day for each session.',
    },
  },
  TIMEZONE_INVALID: {
    title: { fa: 'منطقه زمانی شناخته نشد', en: 'Time zone not recognized' },
    message: {
      fa: 'منطقه زمانی دستگاه شما شناخته نشد. تنظیم تاریخ و ساعت گوشی را روی حالت خودکار بگذارید.',
      en: 'The time zone of your device was not recognized. Set the date and time of your phone to automatic.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
