/*
 * Defines each nutrition question together with the conversions between the stored record and the
 * form. A stored value passes through `read`, which drops malformed parts, and then `toForm`; on
 * the way back `problem` checks the form value and `toRecord` builds what is sent. `storedAs`
 * names the record's field where it differs from the question's name. The questions are held in
 * groups for display, and the exports at the end merge the same groups into the sets from which
 * the record types are derived.
 */
import { latinDigits } from '../digits';
import { irrToToman, isTomanText, tomanToIrr } from '../money/toman';
import { numericValue, plainNumberText } from '../numericValue';
import { recordsIn, textIn, textsIn } from '../partialRecords';
import {
  type Answer,
  choice,
  optionalText,
  readNumber,
  REQUIRED,
  storedAs,
  tooLong,
  wholeNumber,
  yesNo,
} from './answer';
import {
  activityOptions,
  budgetStyleOptions,
  conditionOptions,
  dietaryPatternOptions,
  exerciseTypeOptions,
  intensityOptions,
  mealCountOptions,
  planStartOptions,
  snackCountOptions,
  weightRateOptions,
} from './answerOptions';
import {
  type CatalogueConstraint,
  catalogueConstraintForInput,
  type CatalogueConstraintReference,
  type CatalogueItemReference,
  type CatalogueTarget,
  catalogueTargetForInput,
  constraintReference,
  itemReference,
} from './catalogueItems';

// All answers for a nutrition plan, defined like those in `profileAnswers`.

const none = () => null;

/** Splits a typed list at commas and line breaks, and removes duplicates. */
function splitList(text: string): string[] {
  // Both the Persian and the Latin comma separate pieces. A `Set` keeps the first occurrence, so
  // "a، b, a" becomes ["a", "b"], and empty pieces from doubled or trailing commas are dropped.
  const pieces = text.split(/[،,\n]/).map((piece) => piece.trim());
  return [...new Set(pieces.filter((piece) => piece !== ''))];
}

/**
 * Duplicates are already gone when the pieces are counted. If several pieces are too long, the
 * message for the first one is returned.
 */
function listProblem(text: string, mostPieces: number): string | null {
  const pieces = splitList(text);
  if (pieces.length > mostPieces) return 'تعداد موردها بیش از اندازه است.';
  return pieces.map((piece) => tooLong(piece, 200)).find(Boolean) ?? null;
}

const medical = {
  /** The form holds the codes, separated by commas. */
  conditions: {
    label: 'شرایط پزشکی',
    control: 'several',
    options: conditionOptions,
    empty: '',
    // An entry without a text code is left out, because `flatMap` adds nothing for an empty list.
    // One bad entry therefore doesn't lose the others.
    read: (conditions) =>
      recordsIn(conditions).flatMap(({ code, details }) =>
        typeof code === 'string' ? { code, details: textIn(details) } : [],
      ),
    toForm: (conditions) => conditions.map(({ code }) => code).join(),
    // Codes that aren't offered are filtered out. The form holds nothing but codes, so `details`
    // is null in each entry.
    toRecord: (codes) =>
      splitList(codes)
        .filter((code) => conditionOptions.some(({ value }) => value === code))
        .map((code) => ({ code, details: null })),
    problem: none,
  } as Answer<string, { code: string; details: string | null }[]>,
  medications: {
    label: 'داروهای مصرفی',
    control: 'text',
    hint: 'نام داروها را با ویرگول جدا کن.',
    empty: '',
    read: (medications) =>
      recordsIn(medications).flatMap(({ name, dosage, notes }) =>
        typeof name === 'string' ? { name, dosage: textIn(dosage), notes: textIn(notes) } : [],
      ),
    // The Persian comma is one of the separators of `splitList`, so the text can be split into the
    // same names again.
    toForm: (medications) => medications.map(({ name }) => name).join('، '),
    // Only the names pass through the form, so dosage and notes are null in each entry built here.
    toRecord: (names) => splitList(names).map((name) => ({ name, dosage: null, notes: null })),
    problem: (names) => listProblem(names, 50),
  } as Answer<string, { name: string; dosage: string | null; notes: string | null }[]>,
};

const historyFlags = {
  dangerous_food_reaction_history: yesNo('سابقه واکنش خطرناک غذایی'),
  pregnant: yesNo('بارداری'),
  breastfeeding: yesNo('شیردهی'),
  eating_disorder_diagnosed: yesNo('اختلال خوردن تشخیص داده‌شده'),
  eating_disorder_active_symptoms: yesNo('علائم فعال اختلال خوردن'),
};

const presentFlags = {
  emergency_or_danger_symptoms: yesNo('علائم اورژانسی یا خطرناک'),
  complex_medication_food_interaction: yesNo('تداخل پیچیده دارو و غذا'),
};

const remarks = {
  physician_dietary_restrictions: optionalText('محدودیت غذایی پزشک (اختیاری)', 2000, { control: 'paragraph' }),
  other_relevant_condition: optionalText('توضیح مهم دیگر (اختیاری)', 2000, { control: 'paragraph' }),
};

const exercise = {
  exercise_type: choice('نوع فعالیت', exerciseTypeOptions, { empty: 'mixed' }),
  days_per_week: wholeNumber('روز در هفته', { min: 1, max: 7, code: REQUIRED, empty: '3' }),
  minutes_per_session: wholeNumber('دقیقه در هر جلسه', { min: 1, max: 24 * 60, code: REQUIRED, empty: '45' }),
  intensity: choice('شدت فعالیت', intensityOptions, { empty: 'moderate' }),
};

/**
 * The limit is in rials, the unit of the record, and equals 10 billion tomans. It is compared
 * after conversion, not with the typed number.
 */
const MOST_IRR = 100_000_000_000;

/**
 * Digits typed in Persian are made Latin before the amount is converted.
 */
const budgetInIrr = (toman: string) => tomanToIrr(latinDigits(toman));

function budgetProblem(toman: string): string | null {
  // The text is checked before it is converted. An amount of zero gets the same message as a
  // missing one.
  if (!isTomanText(toman) || budgetInIrr(toman) === 0) return 'بودجه ماهانه را وارد کن.';
  return budgetInIrr(toman) > MOST_IRR ? 'بودجه ماهانه بیش از اندازه است.' : null;
}

/**
 * The budget is typed in tomans but stored in rials, under another field name. `irrToToman` and
 * `budgetInIrr` must stay a pair, or the amount would change with each save.
 */
const budget = {
  daily_activity_level: choice('فعالیت روزانه', activityOptions, { empty: 'moderate' }),
  monthly_food_budget_toman: storedAs('individual_monthly_food_budget_irr', {
    label: 'بودجه ماهانه غذا',
    control: 'whole',
    hint: 'مبلغ را به تومان وارد کن.',
    unit: 'تومان',
    onPage: { label: 'بودجه ماهانه غذا (تومان)', hint: undefined },
    empty: '',
    read: readNumber,
    toForm: irrToToman,
    toRecord: budgetInIrr,
    problem: budgetProblem,
  } as Answer<string, number>),
  budget_style: choice('نوع بودجه', budgetStyleOptions, { empty: 'strict' }),
};

/** Returns the validation error. An empty text is valid: the service then sets the rate. */
export function weeklyRateError(text: string): string | null {
  const rate = plainNumberText(text);
  // Both limits are included, so "0.3" and "2" pass while "0.25" fails. The pattern also refuses a
  // sign, an exponent and a point without digits on both sides, such as "1.".
  const isRate = /^\d+(\.\d+)?$/.test(rate) && Number(rate) >= 0.3 && Number(rate) <= 2;
  return rate === '' || isRate ? null : 'نرخ هفتگی باید بین ۰٫۳ تا ۲ کیلوگرم باشد.';
}

/**
 * Returns a list of one item or none, so that `flatMap` in the callers drops items without a type
 * or id. Missing names stay undefined, and `catalogueTargetForInput` later shows the id in their
 * place.
 */
const readItem = ({ target_type, target_id, name_fa, name_en }: Record<string, unknown>): CatalogueItemReference[] =>
  typeof target_type === 'string' && typeof target_id === 'string'
    ? [{ target_type, target_id, name_fa: textIn(name_fa) ?? undefined, name_en: textIn(name_en) ?? undefined }]
    : [];

const foods = (label: string) =>
  ({
    label,
    control: 'foods',
    empty: [],
    problem: none,
    read: (items) => recordsIn(items).flatMap(readItem),
    toForm: (stored) => stored.map(catalogueTargetForInput),
    // Names, category and image serve only the form; a request identifies a food by its type and
    // id.
    toRecord: (chosen) => chosen.map(itemReference),
  }) as Answer<CatalogueTarget[], CatalogueItemReference[] | null>;
const constraints = (label: string, onPage?: { label: string }) =>
  ({
    label,
    control: 'constraints',
    empty: [],
    problem: none,
    onPage,
    // Works like `foods`, but carries `details` along in both directions. It is read from the
    // original item, because `readItem` returns only the type, the id and the names.
    read: (items) =>
      recordsIn(items).flatMap((item) => readItem(item).map((read) => ({ ...read, details: textIn(item.details) }))),
    toForm: (stored) => stored.map(catalogueConstraintForInput),
    toRecord: (chosen) => chosen.map(constraintReference),
  }) as Answer<CatalogueConstraint[], CatalogueConstraintReference[] | null>;

export const constraintAnswers = {
  allergies: storedAs('allergy_catalogue_items', constraints('حساسیت‌های غذایی')),
  intolerances: storedAs('intolerance_catalogue_items', constraints('عدم تحمل غذایی', { label: 'عدم‌تحمل‌های غذایی' })),
};

const diet = {
  target_weight_change_kg_per_week: {
    label: 'تغییر وزن هفتگی (کیلوگرم)',
    control: 'decimal',
    hint: 'اختیاری؛ مقدار امن پیش‌فرض در صورت خالی بودن استفاده می‌شود.',
    unit: 'کیلوگرم در هفته',
    onPage: { label: 'نرخ تغییر وزن هفتگی (اختیاری)', hint: undefined },
    empty: '',
    read: readNumber,
    toForm: String,
    // Blank text becomes null, not a number, which leaves the rate to the service.
    toRecord: (rate) => (rate.trim() === '' ? null : numericValue(rate)),
    problem: weeklyRateError,
  } as Answer<string, number | null>,
  weight_rate_mode: {
    ...choice('حالت نرخ وزن', weightRateOptions, { empty: 'safe' }),
    isAskedLater: true,
  } as Answer<string, string | null>,
  dietary_pattern: choice('الگوی تغذیه', dietaryPatternOptions, {
    empty: 'omnivore',
    onPage: { label: 'الگوی غذایی' },
  }),
  ...constraintAnswers,
};

/**
 * `Number.isInteger` is false for NaN and for fractions, so "2.5" and text that isn't a number
 * fail before the limits matter. Both limits are included.
 */
const isCount = (text: string, min: number, max: number) => {
  const count = numericValue(text);
  return Number.isInteger(count) && count >= min && count <= max;
};

/**
 * `isRight` and `message` are taken out and used for `problem`, so that only fields of an answer
 * are spread into the result. The spread comes last, and `onPage` can turn the typed number into a
 * choice.
 */
const count = (
  label: string,
  {
    isRight,
    message,
    ...rest
  }: { isRight: (text: string) => boolean; message: string } & Pick<Answer<string, number>, 'empty' | 'onPage'>,
): Answer<string, number> => ({
  label,
  control: 'whole',
  read: readNumber,
  toForm: String,
  toRecord: numericValue,
  problem: (text) => (isRight(text) ? null : message),
  ...rest,
});

const meals = {
  meals_per_day: count('وعده اصلی در روز', {
    empty: '3',
    // Typed counts go up to 6, while the options on the page end at 4, whose label stands for "or
    // more".
    isRight: (text) => isCount(text, 2, 6),
    message: 'تعداد وعده اصلی باید بین ۲ تا ۶ باشد.',
    onPage: { control: 'choice', options: mealCountOptions },
  }),
  snacks_per_day: count('میان‌وعده در روز', {
    empty: '1',
    // Zero is a valid answer here: it means no snacks.
    isRight: (text) => isCount(text, 0, 3),
    message: 'تعداد میان‌وعده باید بین ۰ تا ۳ باشد.',
    onPage: { control: 'choice', options: snackCountOptions },
  }),
  preferred_plan_start_day: choice('شروع هفته برنامه', planStartOptions, {
    empty: 'saturday',
    onPage: { label: 'روز شروع برنامه' },
  }),
};

const tastes = {
  favourite_foods: storedAs('favourite_catalogue_items', foods('غذاهای مورد علاقه')),
  disliked_foods: storedAs('disliked_catalogue_items', foods('غذاهای نامطلوب')),
  religious_cultural_exclusions: {
    label: 'محدودیت فرهنگی یا مذهبی',
    control: 'text',
    onPage: { label: 'محدودیت مذهبی یا فرهنگی' },
    empty: '',
    read: textsIn,
    // Joined with a separator that `splitList` knows, so the list survives the way through the
    // text field. A single exclusion that contains a comma would come back as two.
    toForm: (exclusions) => exclusions.join('، '),
    toRecord: splitList,
    problem: (exclusions) => listProblem(exclusions, 50),
  } as Answer<string, string[]>,
  work_shift_context: optionalText('شرایط کاری یا شیفت (اختیاری)', 1000, { onPage: { label: 'شرایط شیفت کاری' } }),
};

/**
 * Needs two digits for the hour: "09:30" and "23:59" pass, "9:30" and "24:00" don't. Spaces around
 * the time are ignored, as in `toRecord`.
 */
const checkInTimeError = (time: string): string | null =>
  /^([01]\d|2[0-3]):[0-5]\d$/.test(time.trim()) ? null : 'زمان یادآوری معتبر نیست.';

const checkIn = {
  daily_check_in_enabled: yesNo('یادآوری ثبت روزانه فعال باشد', { onPage: { label: 'یادآوری ثبت روزانه' } }),
  /** "21:00" in the form, "21:00:00" in the record. */
  preferred_check_in_time: {
    askedWith: 'daily_check_in_enabled',
    label: 'زمان یادآوری',
    control: 'time',
    placeholder: '۲۱:۰۰',
    empty: '21:00',
    read: textIn,
    // Cuts the seconds off, and `toRecord` adds ":00" again, so the record always holds whole
    // minutes.
    toForm: (time) => time.slice(0, 5),
    toRecord: (time) => `${time.trim()}:00`,
    problem: checkInTimeError,
  } as Answer<string, string | null>,
};

/** The questions of a group are shown together, in the order of its entries. */
export const nutritionGroups = {
  medical,
  historyFlags,
  presentFlags,
  remarks,
  exercise,
  budget,
  diet,
  meals,
  tastes,
  checkIn,
};

const flags = { ...historyFlags, ...presentFlags };
export type SafetyFlag = keyof typeof flags;
/**
 * `Object.keys` returns plain strings; the cast is right because `flags` is built here from the
 * two groups alone. The history flags come first, in the order of their entries.
 */
export const safetyFlags = Object.keys(flags) as SafetyFlag[];

/**
 * The record types are derived from these sets, so moving a question to another group can change
 * which request carries it. Names must differ within a set, because a later spread replaces an
 * earlier entry of the same name.
 */
export const safetyAnswers = { ...medical, ...flags, ...remarks };
export const exerciseAnswers = exercise;
export const basicsAnswers = { ...budget, ...diet };
export const preferenceAnswers = { ...meals, ...tastes, ...checkIn };
