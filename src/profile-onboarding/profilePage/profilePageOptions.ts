/*
 * Builds the fixed lists of choices for the profile page, as pairs of a stored value and a Persian
 * label. The lists are computed once on import and derive from the shared option lists where those
 * exist.
 */
import { type ChoiceOption } from '@/design/components/choice';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { userSelectablePriorityMuscles } from '../profile/profileOptions';
import { goalOptions, sexOptions } from '../stages/answerOptions';

type Options = readonly ChoiceOption<string>[];

/**
 * Narrows the shared list to two values; its other entries, if it has any, aren't offered here.
 */
export const offeredSexOptions: Options = sexOptions.filter(({ value }) => value === 'female' || value === 'male');

/** Older profiles may hold goals that nobody can choose any more. */
export const goalLabels = new Map<string, string>([
  ...goalOptions.map(({ value, label }) => [value, label] as const),
  ['body_recomposition', 'ریکامپ'],
  ['improve_fitness', 'بهبود آمادگی'],
  ['maintain_weight', 'حفظ وزن'],
]);

/**
 * The lookup can't fail, because goalLabels starts with an entry for each of these options. A
 * label added later in the Map would replace the one from goalOptions.
 */
export const offeredGoalOptions: Options = goalOptions.map(({ value }) => ({ value, label: goalLabels.get(value)! }));

const muscleLabels: Record<(typeof userSelectablePriorityMuscles)[number], string> = {
  chest: 'سینه',
  back: 'پشت',
  shoulders: 'سرشانه',
  biceps: 'جلو بازو',
  triceps: 'پشت بازو',
  glutes: 'باسن',
  quadriceps: 'چهارسر',
  hamstrings: 'همسترینگ',
  calves: 'ساق',
};

export const priorityMuscleOptions: Options = userSelectablePriorityMuscles.map((value) => ({
  value,
  label: muscleLabels[value],
}));

export const weightRateOptions: Options = [
  { value: 'safe', label: 'ایمن' },
  { value: 'user_override', label: 'انتخاب کاربر' },
];

/** The last of them stands for more, too. */
const counts = (numbers: readonly number[], unit: string): Options =>
  numbers.map((count, index) => {
    // Only the label has Persian digits. For [2, 3, 4] the values are "2", "3" and "4", and just
    // the label of 4 gets the suffix.
    const label = `${formatPersianNumber(count)} ${unit}`;
    return { value: String(count), label: index === numbers.length - 1 ? `${label} یا بیشتر` : label };
  });

export const mealCountOptions = counts([2, 3, 4], 'وعده');
export const snackCountOptions: Options = [{ value: '0', label: 'بدون میان‌وعده' }, ...counts([1, 2, 3], 'میان‌وعده')];
