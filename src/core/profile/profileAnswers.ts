/*
 * Defines the questions about body and training, with their checks and the conversions between
 * record and form. As in the nutrition answers, a stored value goes through `read` and `toForm`,
 * and a form value through `problem` and `toRecord`. Small groups decide what is shown together;
 * the exports at the end merge them into the shared and the training answers, from which the
 * profile's record types are derived. Where an empty list has a meaning of its own, null and empty
 * are kept apart.
 */
import { textIn, textsIn } from '../partialRecords';
import {
  type Answer,
  choice,
  decimalNumber,
  numberChoice,
  optionalDecimalNumber,
  optionalWholeNumber,
  REQUIRED,
  storedAs,
  text,
  wholeNumber,
} from './answer';
import {
  cautionOptions,
  experienceOptions,
  goalOptions,
  homeSetupOptions,
  intensityOptions,
  locationOptions,
  pageGoalOptions,
  pageSexOptions,
  planDurationOptions,
  priorityMuscleOptions,
  sessionDurationOptions,
  sexOptions,
  weekdayOptions,
} from './answerOptions';
import { birthDateProblem } from './birthDate';

// The answers about body and training, for the onboarding and the profile page. The questionnaire before sign-up has
// its own list of questions.

/** The limits of the typed measurements and of the training age, with the texts that state these limits. */
export const ranges = {
  height: {
    limits: { min: 120, max: 230 },
    hint: '۱۲۰ تا ۲۳۰ سانتی‌متر',
    error: 'قد باید بین ۱۲۰ تا ۲۳۰ سانتی‌متر باشد.',
  },
  weight: {
    limits: { min: 35, max: 300 },
    hint: '۳۵ تا ۳۰۰ کیلوگرم',
    error: 'وزن باید بین ۳۵ تا ۳۰۰ کیلوگرم باشد.',
  },
  circumference: { limits: { min: 40, max: 250 }, error: 'اندازه باید بین ۴۰ تا ۲۵۰ سانتی‌متر باشد.' },
  trainingAge: {
    limits: { min: 0, max: 900 },
    error: 'سابقه تمرین باید حداکثر ۹۰۰ ماه باشد.',
    errorBeforeAccount: 'سابقه تمرین باید عددی بین ۰ تا ۹۰۰ ماه باشد.',
  },
};

/**
 * The name's length is measured without surrounding spaces, so " a " counts as one character and
 * fails. The checks for name and birth date return codes rather than finished messages.
 */
const identity = {
  display_name: text('نام نمایشی', (name) =>
    name.trim().length >= 2 && name.trim().length <= 80 ? null : 'displayNameLength',
  ),
  birth_date: text('تاریخ تولد', birthDateProblem, { control: 'date' }),
  sex: choice('جنسیت', sexOptions, { onPage: { options: pageSexOptions } }),
};

/**
 * The limits come from `ranges`, whose hints and errors repeat the same numbers as text. A new
 * limit has to be changed in both places.
 */
const body = {
  height_cm: wholeNumber('قد (سانتی‌متر)', { ...ranges.height.limits, code: 'heightRange', unit: 'سانتی‌متر' }),
  current_weight_kg: decimalNumber('وزن (کیلوگرم)', {
    ...ranges.weight.limits,
    code: 'weightRange',
    precisionCode: 'weightPrecision',
    first: 'precision',
    unit: 'کیلوگرم',
  }),
};

const goal = { fitness_goal: choice('هدف اصلی', goalOptions, { onPage: { options: pageGoalOptions } }) };

const circumference = (label: string) =>
  optionalDecimalNumber(label, {
    ...ranges.circumference.limits,
    code: 'circumferenceRange',
    precisionCode: 'circumferencePrecision',
    unit: 'سانتی‌متر',
    onPage: { label: `${label} (سانتی‌متر)` },
  });

const measures = {
  shoulder_circumference_cm: circumference('دور شانه'),
  waist_circumference_cm: circumference('دور کمر'),
  hip_circumference_cm: circumference('دور باسن'),
};

const experience = { experience_level: choice('سطح تجربه', experienceOptions) };

/**
 * An empty field is allowed, and the hint asks members without regular training to use it. The
 * upper limit of 900 months is 75 years.
 */
const trainingAge = {
  training_age_months: optionalWholeNumber('سابقه تمرین (ماه، اختیاری)', {
    ...ranges.trainingAge.limits,
    code: 'trainingAgeRange',
    unit: 'ماه',
    hint: 'اگر تمرین منظم نداشتی، خالی بگذار.',
    onPage: { label: 'سابقه تمرین (ماه)', hint: undefined },
  }),
};

/** For lists that the service stores as null when they are empty. `training_cautions` isn't one of them. */
const unlessEmpty = <Item>(items: Item[]): Item[] | null => (items.length > 0 ? items : null);

/**
 * Without a comparison function, `sort` would compare the numbers as text.
 */
const byNumber = (first: number, second: number) => first - second;
const none = () => null;

const days = {
  training_days_per_week: wholeNumber('روزهای تمرین در هفته', {
    min: 2,
    max: 6,
    code: 'trainingDaysRange',
    onPage: { label: 'روز تمرین در هفته' },
  }),
  /** Saturday is 0. */
  preferred_weekdays: {
    label: 'روزهای ترجیحی (اختیاری)',
    control: 'own',
    options: weekdayOptions,
    empty: [],
    // Anything but a list counts as no answer. Entries that aren't whole numbers are dropped, and
    // if nothing is left the result is null.
    read: (days) => unlessEmpty(Array.isArray(days) ? days.filter((day) => Number.isInteger(day)) : []),
    // Copied, so that the form's list is separate from the stored one.
    toForm: (weekdays) => [...weekdays],
    // `sort` changes its list in place, so a copy is sorted and the form's value stays as it was.
    // The days [4, 0, 2], in the order they were chosen, are stored as [0, 2, 4]; an empty choice
    // is stored as null.
    toRecord: (weekdays) => (weekdays.length > 0 ? [...weekdays].sort(byNumber) : null),
    problem: none,
  } as Answer<number[], number[] | null>,
};

const location = {
  training_location: choice('محل تمرین', locationOptions),
  home_training_setup: {
    label: 'امکانات اصلی خانه',
    control: 'own',
    options: homeSetupOptions,
    onPage: { label: 'امکانات خانه' },
    empty: '',
    read: textIn,
    toForm: (setup) => setup,
    // The form uses an empty text for "not chosen", the record null.
    toRecord: (setup) => setup || null,
    problem: none,
  } as Answer<string, string | null>,
  /** Derived from the home training setup. */
  available_equipment: {
    label: 'تجهیزات در دسترس',
    control: 'own',
    empty: [],
    read: (equipment) => unlessEmpty(textsIn(equipment)),
    toForm: (equipment) => [...equipment],
    toRecord: (equipment) => equipment,
    problem: none,
  } as Answer<string[], string[] | null>,
};

const session = {
  session_duration_minutes: numberChoice('زمان هر جلسه', sessionDurationOptions, {
    code: 'sessionDurationInvalid',
    unit: 'دقیقه',
    onPage: { label: 'مدت هر جلسه' },
  }),
  training_intensity: choice('شدت معمول تمرین', intensityOptions, { onPage: { label: 'شدت تمرین' } }),
};

const cautions = {
  /** Null means unanswered, an empty list means "none". */
  training_cautions: {
    label: 'موارد احتیاط',
    control: 'several',
    options: cautionOptions,
    noneLabel: 'موردی ندارم',
    onPage: { label: 'ملاحظات ایمنی تمرین', noneLabel: undefined },
    empty: null,
    read: textsIn,
    toForm: (chosen) => [...chosen],
    // Null has its own error in `problem`, so the empty list stands in for it only to satisfy the
    // record's type, which has no null.
    toRecord: (chosen) => chosen ?? [],
    // An empty list is truthy and therefore passes as the answer "none"; only null is reported as
    // missing. A check of the length would make that answer impossible.
    problem: (chosen) => (chosen ? null : REQUIRED),
  } as Answer<string[] | null, string[]>,
};

const duration = {
  plan_duration_weeks: numberChoice('مدت برنامه', planDurationOptions, {
    code: 'planDurationInvalid',
    empty: '4',
    unit: 'هفته',
  }),
};

/**
 * The record holds a list, the form a single muscle: ["chest"] is shown as "chest" and saved as
 * ["chest"] again.
 */
const focus = {
  /** If several muscles are stored, the field is empty, and `toProfilePatch` keeps them. */
  priority_muscle: storedAs('priority_muscles', {
    label: 'عضله اولویت‌دار',
    control: 'choice',
    options: priorityMuscleOptions,
    empty: '',
    read: (muscles) => unlessEmpty(textsIn(muscles)),
    // With ["chest", "back"] the field is empty, just as when nothing is stored. `toRecord` turns
    // that empty text into null, so the conversion alone can't preserve the two muscles.
    toForm: (muscles) => (muscles.length === 1 ? muscles[0]! : ''),
    toRecord: (muscle) => (muscle ? [muscle] : null),
    problem: none,
  } as Answer<string, string[] | null>),
};

/** The questions of a group are shown together, in the order of its entries. */
export const answerGroups = {
  identity,
  body,
  goal,
  measures,
  experience,
  trainingAge,
  days,
  location,
  session,
  cautions,
  duration,
  focus,
};

/** Asked in every product mode. */
export const sharedAnswers = { ...identity, ...body, ...goal };
/**
 * Names must be unique across the groups, because a later spread silently replaces an earlier
 * entry of the same name.
 */
export const trainingAnswers = {
  ...measures,
  ...experience,
  ...trainingAge,
  ...days,
  ...location,
  ...session,
  ...cautions,
  ...duration,
  ...focus,
};
/**
 * The shared answers come first, so their entries also precede the training answers when the
 * object is listed.
 */
export const profileAnswers = { ...sharedAnswers, ...trainingAnswers };
