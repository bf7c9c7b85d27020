/*
 * Pairs the codes of each choice with Persian labels, so that a form can show the label and keep
 * the code as its value. Most lists go through `labelled`, while numeric codes are turned into
 * text first, because an option's value is a string. The options keep the order of the code lists,
 * so reordering a list in `profileOptions` also reorders what is offered. Some lists are built
 * from earlier ones, such as the page's goals from the full goals and the goal labels from the
 * page's goals, so their declarations must stay in this order.
 */
import { toPersianDigits } from '../calendar/persianDigits';
import { KORVANTA_WEEKDAY_LABELS_FA } from '../calendar/tehranTime';
import { type AnswerOption } from './answer';
import {
  experienceLevels,
  fitnessGoals,
  homeTrainingSetups,
  medicalConditionCodes,
  planDurations,
  preferredWeekdays,
  sessionDurations,
  sexes,
  trainingCautions,
  trainingIntensities,
  userSelectablePriorityMuscles,
} from './profileOptions';

// The options of every choice: the service's codes with their labels.

type Options = readonly AnswerOption[];

/**
 * The order comes from `codes`, not from the order of the labels. The `Record` type demands a
 * label for each code, so a code added to a list doesn't compile until it has a label here.
 */
const labelled = <Code extends string>(codes: readonly Code[], labels: Record<Code, string>): Options =>
  codes.map((value) => ({ value, label: labels[value] }));

export const sexOptions = labelled(sexes, {
  female: 'زن',
  male: 'مرد',
  other: 'سایر',
  prefer_not_to_say: 'ترجیح می‌دهم نگویم',
});

export const goalOptions = labelled(fitnessGoals, {
  lose_weight: 'کاهش وزن',
  gain_weight: 'افزایش وزن',
  fat_loss: 'چربی‌سوزی',
  build_muscle: 'عضله‌سازی',
  body_recomposition: 'بازترکیب بدنی',
  strength: 'افزایش قدرت',
});

/** The profile page offers fewer options for sex, and labels one goal differently. */
export const pageSexOptions = sexOptions.filter(({ value }) => value === 'female' || value === 'male');
/**
 * The spread copies the goal before its label is replaced, so `goalOptions` keeps the longer
 * label.
 */
export const pageGoalOptions: Options = goalOptions.map((goal) =>
  goal.value === 'body_recomposition' ? { ...goal, label: 'ریکامپ' } : goal,
);

/** Includes goals that can't be chosen any more, but that older profiles may hold. */
export const goalLabels = new Map([
  ...pageGoalOptions.map(({ value, label }) => [value, label] as const),
  ['improve_fitness', 'بهبود آمادگی'],
  ['maintain_weight', 'حفظ وزن'],
]);

export const experienceOptions = labelled(experienceLevels, {
  first_month: 'ماه اول',
  beginner: 'مبتدی',
  intermediate: 'متوسط',
  advanced: 'پیشرفته',
});

/**
 * The codes are written out instead of taken from `trainingLocations`, which starts with home;
 * here the gym comes first.
 */
export const locationOptions = labelled(['gym', 'home'], { gym: 'باشگاه', home: 'خانه' });

export const homeSetupOptions = labelled(homeTrainingSetups, {
  bodyweight_only: 'وزن بدن',
  dumbbells_available: 'دمبل',
  resistance_bands_available: 'کش',
  dumbbells_and_resistance_bands_available: 'دمبل + کش',
});

/**
 * Only the label has Persian digits; the value stays plain, such as "45". The code 120 stands for
 * everything above 90 minutes, so its label isn't its own number.
 */
export const sessionDurationOptions: Options = sessionDurations.map((minutes) => ({
  value: String(minutes),
  label: minutes === 120 ? 'بیش از ۹۰ دقیقه' : `${toPersianDigits(minutes)} دقیقه`,
}));

export const intensityOptions = labelled(trainingIntensities, { light: 'سبک', moderate: 'متوسط', vigorous: 'پرتوان' });

export const cautionOptions = labelled(trainingCautions, {
  lower_back: 'کمر',
  knee: 'زانو',
  shoulder: 'شانه',
  neck: 'گردن',
  wrist: 'مچ دست',
  other: 'مورد دیگر',
});

export const planDurationOptions: Options = planDurations.map((weeks) => ({
  value: String(weeks),
  label: `${toPersianDigits(weeks)} هفته`,
}));

/**
 * The weekday number is the index of its label, so the labels must start with Saturday, like the
 * codes.
 */
export const weekdayOptions: Options = preferredWeekdays.map((weekday) => ({
  value: String(weekday),
  label: KORVANTA_WEEKDAY_LABELS_FA[weekday]!,
}));

/**
 * The answer for medical conditions drops codes that aren't among these options, so a code removed
 * here also disappears from the records saved later.
 */
export const conditionOptions = labelled(medicalConditionCodes, {
  controlled_hypertension: 'فشار خون',
  lipid_disorder: 'چربی خون',
  type_2_diabetes_non_insulin: 'دیابت نوع ۲',
  stable_gastrointestinal: 'گوارشی',
  kidney_disease: 'کلیه',
  dialysis: 'دیالیز',
  liver_disease: 'کبد',
  insulin_treated_diabetes: 'دیابت با انسولین',
  other: 'مورد دیگر',
});

export const exerciseTypeOptions = labelled(['resistance', 'endurance', 'mixed', 'other'], {
  resistance: 'مقاومتی',
  endurance: 'هوازی',
  mixed: 'ترکیبی',
  other: 'نوع دیگر',
});

export const activityOptions = labelled(['sedentary', 'light', 'moderate', 'very_active'], {
  sedentary: 'کم‌تحرک',
  light: 'فعالیت سبک',
  moderate: 'فعالیت متوسط',
  very_active: 'خیلی فعال',
});

export const budgetStyleOptions = labelled(['strict', 'flexible'], { strict: 'سخت‌گیرانه', flexible: 'انعطاف‌پذیر' });

export const dietaryPatternOptions = labelled(['omnivore', 'vegetarian', 'vegan'], {
  omnivore: 'همه‌چیزخوار',
  vegetarian: 'گیاهخواری',
  vegan: 'وگان',
});

/**
 * The position of each name is the index of its label, so the days must run from Saturday to
 * Friday. Unlike `weekdayOptions`, the value is the English name and not the number.
 */
export const planStartOptions: Options = [
  'saturday',
  'sunday',
  'monday',
  'tuesday',
  'wednesday',
  'thursday',
  'friday',
].map((value, weekday) => ({ value, label: KORVANTA_WEEKDAY_LABELS_FA[weekday]! }));

export const priorityMuscleOptions = labelled(userSelectablePriorityMuscles, {
  chest: 'سینه',
  back: 'پشت',
  shoulders: 'سرشانه',
  biceps: 'جلو بازو',
  triceps: 'پشت بازو',
  glutes: 'باسن',
  quadriceps: 'چهارسر',
  hamstrings: 'همسترینگ',
  calves: 'ساق',
});

export const weightRateOptions = labelled(['safe', 'user_override'], { safe: 'ایمن', user_override: 'انتخاب کاربر' });

/** The last option also covers every higher count. */
const counts = (numbers: readonly number[], unit: string): Options =>
  numbers.map((count, index) => {
    // `counts([2, 3, 4], 'وعده')` gives the values "2", "3" and "4", and only the label of "4"
    // gets the words for "or more". The value itself stays the exact number.
    const label = `${toPersianDigits(count)} ${unit}`;
    return { value: String(count), label: index === numbers.length - 1 ? `${label} یا بیشتر` : label };
  });

export const mealCountOptions = counts([2, 3, 4], 'وعده');
/**
 * Zero is put in front by hand because its label has no number. It stays outside `counts`, which
 * marks only the last number of its own list, here 3.
 */
export const snackCountOptions: Options = [{ value: '0', label: 'بدون میان‌وعده' }, ...counts([1, 2, 3], 'میان‌وعده')];
