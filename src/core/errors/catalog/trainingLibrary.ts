import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/** The library that workout plans are made from: exercises, training structures and templates. */
export const trainingLibraryErrors = {
  EXERCISE_SLUG_ALREADY_EXISTS: {
    title: { fa: 'شناسه حرکت تکراری است', en: 'Exercise identifier is taken' },
    message: {
      fa: 'حرکت دیگری با همین شناسه در کتابخانه هست. شناسه تازه‌ای بنویسید.',
      en: 'Another exercise in the library already uses this identifier. Enter a new one.',
    },
  },
  EXERCISE_NOT_FOUND: {
    title: { fa: 'حرکت پیدا نشد', en: 'Exercise not found' },
    message: {
      fa: 'حرکتی با این مشخصات پیدا نشد. کتابخانه را با نام دیگری جست‌وجو کنید.',
      en: 'No such exercise was found. Search the library under another name.',
    },
  },
  TRAINING_STRUCTURE_NOT_FOUND: {
    title: { fa: 'ساختار تمرین پیدا نشد', en: 'Training structure not found' },
    message: {
      fa: 'پیش از ادامه یک ساختار تمرین انتخاب کنید؛ ساختار قبلی پیدا نشد.',
      en: 'Pick a training structure before you go on; the earlier one was not found.',
    },
  },
  TRAINING_STRUCTURE_INVALID: {
    title: { fa: 'ساختار تمرین ایراد دارد', en: 'Training structure has a problem' },
    message: {
      fa: 'روزها یا ترتیب حرکت‌های این ساختار با هم نمی‌خواند. آن‌ها را بازبینی و دوباره ذخیره کنید.',
      en: 'The days or the order of exercises in this structure do not add up. Review them and save again.',
    },
  },
  TRAINING_STRUCTURE_REFERENCED: {
    title: { fa: 'این ساختار در حال استفاده است', en: 'Structure is in use' },
    message: {
      fa: 'یک یا چند قالب تمرین بر پایه این ساختار ساخته شده است. اول آن قالب‌ها را تغییر دهید، بعد ساختار را حذف کنید.',
      en: 'One or more training templates are built on this structure. Change those first, then delete the structure.',
    },
  },
  TRAINING_TEMPLATE_NOT_FOUND: {
    title: { fa: 'قالب تمرین پیدا نشد', en: 'Training template not found' },
    message: {
      fa: 'اگر هنوز به این قالب تمرین نیاز دارید، آن را از نو بسازید؛ در فهرست پیدا نشد.',
      en: 'If you still need this training template, create it anew; it was not found.',
    },
  },
  TRAINING_TEMPLATE_INVALID: {
    title: { fa: 'قالب تمرین کامل نیست', en: 'Training template is incomplete' },
    message: {
      fa: 'بعضی بخش‌های قالب خالی است یا با ساختار آن جور نیست. بخش‌های مشخص‌شده را تکمیل کنید.',
      en: 'Parts of the template are empty or do not fit its structure. Complete the marked parts.',
    },
  },
  TRAINING_TEMPLATE_SAVE_FAILED: {
    title: { fa: 'قالب ذخیره نشد', en: 'Template was not saved' },
    message: {
      fa: 'تغییرهای قالب تمرین ذخیره نشد. صفحه را نبندید و یک بار دیگر ذخیره کنید.',
      en: 'Your changes to the training template were not saved. Keep the page open and save once more.',
    },
  },
  TRAINING_TEMPLATE_SLOT_NOT_FOUND: {
    title: { fa: 'جای حرکت در قالب پیدا نشد', en: 'Template slot not found' },
    message: {
      fa: 'جای این حرکت در قالب پیدا نشد. قالب را دوباره باز کنید.',
      en: 'The place of this exercise in the template was not found. Open the template again.',
    },
  },
} satisfies Record<string, ErrorCatalogEntry>;
