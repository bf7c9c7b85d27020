/*
 * Maps error codes about foods, meals and nutrition programs to the title and message shown for
 * them, each written in Persian (fa) and English (en). The code is plain data built once when the
 * module loads: a caller uses an error code as the key and picks a language from the entry it
 * gets. The satisfies check at the end makes the compiler compare every entry with
 * ErrorCatalogEntry, yet keeps the exact set of keys in the type of the object, which an
 * annotation of Record<string, ErrorCatalogEntry> would widen to any string. The keys themselves
 * are not checked against a list, so a misspelled code still compiles and the intended code then
 * has no entry here. Wording can change freely, but renaming a key changes which code finds the
 * text.
 */
import { type ErrorCatalogEntry } from '../ErrorCatalogEntry';

/**
 * Held in a constant because two keys at the end of the catalogue, MEAL_REFERENCED and
 * meal_referenced, need the same text. Property names are case-sensitive, so neither spelling
 * would find the entry of the other. Both keys point to this one object, so
 * foodCatalogueErrors.MEAL_REFERENCED === foodCatalogueErrors.meal_referenced is true, and an edit
 * here reaches both; to word them differently, give one key an entry of its own. It must stay
 * above the catalogue, which reads it while the module loads: a const read before its declaration
 * has run throws a ReferenceError. Its shape is checked only through the satisfies clause there.
 */
const mealReferenced = {
  title: { fa: 'این وعده در حال استفاده است', en: 'Meal is in use' },
  message: {
    fa: 'این وعده در یک یا چند برنامه به کار رفته است و حذف نمی‌شود. اول آن را از برنامه‌ها بردارید.',
    en: 'One or more programs use this meal, so it cannot be deleted. Remove it from them first.',
  },
};

/** Errors about the catalogue of foods, meals and nutrition programs, which administrators maintain. */
export const foodCatalogueErrors = {
  FOOD_NOT_FOUND: {
    title: { fa: 'غذا پیدا نشد', en: 'Food not found' },
    message: {
      fa: 'کاتالوگ را دوباره باز کنید؛ این ماده غذایی پیدا نشد.',
      en: 'Open the catalog again; this food was not found.',
    },
  },
  FOOD_CATALOGUE_INVALID: {
    title: { fa: 'اطلاعات غذا ایراد دارد', en: 'Food details have a problem' },
    message: {
      fa: 'بعضی مقدارهای این ماده غذایی با هم نمی‌خواند. ارزش غذایی و واحدها را بررسی و دوباره ذخیره کنید.',
      en: 'Some values of this food do not agree. Check the nutrition facts and the units, then save again.',
    },
  },
  FOOD_CATALOGUE_PRIMARY_NUTRIENTS_REQUIRED: {
    title: { fa: 'ارزش غذایی اصلی کامل نیست', en: 'Main nutrients are missing' },
    message: {
      fa: 'هر غذا به کالری، پروتئین، کربوهیدرات و چربی نیاز دارد. مقدارهای خالی را پر کنید.',
      en: 'Every food needs its calories, protein, carbohydrate and fat. Fill in the empty values.',
    },
  },
  MEAL_CATALOGUE_INVALID: {
    title: { fa: 'اطلاعات وعده ایراد دارد', en: 'Meal details have a problem' },
    message: {
      fa: 'ترکیب این وعده یا محدوده مقدارهای آن درست نیست. غذاهای وعده را یکی‌یکی بازبینی کنید.',
      en: 'The make-up of this meal or the range of its amounts is not right. Review its foods one by one.',
    },
  },
  MEAL_CODE_ALREADY_EXISTS: {
    title: { fa: 'کد وعده تکراری است', en: 'Meal code is taken' },
    message: {
      fa: 'وعده دیگری همین کد را دارد. برای این وعده کد تازه‌ای بنویسید.',
      en: 'Another meal already has this code. Enter a new code for this one.',
    },
  },
  MEAL_CODE_IMMUTABLE: {
    title: { fa: 'کد وعده ثابت است', en: 'Meal code is fixed' },
    message: {
      fa: 'کد وعده پس از ساخت تغییر نمی‌کند. کد قبلی را برگردانید، یا وعده تازه‌ای با کد دلخواه بسازید.',
      en: 'The code of a meal cannot change once it exists. Put the old code back, or create a new meal with the one you want.',
    },
  },
  MEAL_FOOD_NOT_FOUND: {
    title: { fa: 'یکی از غذاهای وعده پیدا نشد', en: 'A food of the meal is missing' },
    message: {
      fa: 'یکی از مواد این وعده دیگر در کاتالوگ غذا نیست. آن را بردارید یا ماده دیگری جایش بگذارید.',
      en: 'One of the foods in this meal is no longer in the catalog. Remove it or put another in its place.',
    },
  },
  MEAL_FOOD_NOT_VERIFIED: {
    title: { fa: 'یکی از غذاها تأیید نشده است', en: 'A food is not verified' },
    message: {
      fa: 'وعده فقط از غذاهای تأییدشده ساخته می‌شود. غذای تأییدنشده را اول بررسی و تأیید کنید.',
      en: 'Meals are made of verified foods only. Check and verify the remaining food first.',
    },
  },
  PREPARED_RECIPE_INVALID: {
    title: { fa: 'دستور پخت کامل نیست', en: 'Recipe is incomplete' },
    message: {
      fa: 'مواد، مقدارها یا وزن نهایی این غذای آماده با هم جور نیست. دستور پخت را اصلاح کنید.',
      en: 'The ingredients, amounts or final weight of this prepared food do not add up. Correct the recipe.',
    },
  },
  NUTRITION_PROGRAM_MEALS_INVALID: {
    title: { fa: 'وعده‌های برنامه درست نیست', en: 'Program meals are not right' },
    message: {
      fa: 'بعضی وعده‌ها در جای نادرستی از برنامه نشسته‌اند. هر وعده را در نوبت خودش، مثل صبحانه یا ناهار، بگذارید.',
      en: 'Some meals sit in the wrong place of the program. Put each one where it belongs, such as breakfast or lunch.',
    },
  },
  NUTRITION_PROGRAM_MEALS_UNVERIFIED: {
    title: { fa: 'وعده تأییدنشده در برنامه هست', en: 'Program has unverified meals' },
    message: {
      fa: 'تا وقتی همه وعده‌ها تأیید نشده باشند، این برنامه منتشر نمی‌شود. وعده‌های باقی‌مانده را تأیید کنید.',
      en: 'The program cannot be published until all its meals are verified. Verify the remaining ones.',
    },
  },
  NUTRITION_PROGRAM_STRUCTURE_INVALID: {
    title: { fa: 'چیدمان برنامه غذایی کامل نیست', en: 'Program layout is incomplete' },
    message: {
      fa: 'یکی از روزهای این برنامه خالی است یا وعده کم دارد. روزها را کامل کنید و دوباره ذخیره کنید.',
      en: 'A day of this program is empty or short of meals. Complete the days and save again.',
    },
  },
  NUTRITION_PROGRAM_SAVE_FAILED: {
    title: { fa: 'برنامه غذایی ذخیره نشد', en: 'Program was not saved' },
    message: {
      fa: 'ذخیره این برنامه غذایی به مشکل خورد. تغییرها هنوز در همین صفحه است؛ دوباره ذخیره کنید.',
      en: 'Something went wrong while saving this nutrition program. Your changes are still on this page; save again.',
    },
  },
  NUTRITION_PROGRAM_INVALID: {
    title: { fa: 'برنامه غذایی قابل قبول نیست', en: 'Nutrition program is not valid' },
    message: {
      fa: 'نام، مدت یا هدف کالری این برنامه غذایی درست وارد نشده است. آن‌ها را اصلاح کنید.',
      en: 'The name, length or calorie target of this nutrition program is not right. Correct them.',
    },
  },
  NUTRITION_PROGRAM_UNAVAILABLE: {
    title: { fa: 'این برنامه غذایی در دسترس نیست', en: 'Nutrition program is unavailable' },
    message: {
      fa: 'این برنامه غذایی فعلاً ارائه نمی‌شود. برنامه دیگری از فهرست انتخاب کنید.',
      en: 'This nutrition program is not offered at the moment. Choose another one from the list.',
    },
  },
  MEAL_REFERENCED: mealReferenced,
  meal_referenced: mealReferenced,
} satisfies Record<string, ErrorCatalogEntry>;
