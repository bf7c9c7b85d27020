/*
 * Pairs the values used in the cycle's records with the labels members see, in the order in which
 * they are listed. The element types let the compiler reject a value that the record type doesn't
 * know, but not notice one that is missing from a list. `choiceLabel` uses the lists the other way
 * round, to show a saved value as text: `hard` in `DIFFICULTY_CHOICES` gives «سنگین».
 */
import { type Choice } from './ChoiceGroup';
import {
  type ExerciseReplacementInput,
  type ExerciseReplacementReason,
  type PerceivedDifficulty,
  type ProgressRating,
  type RecoveryRating,
  type Satisfaction,
} from './workoutCycleRecords';

export const DIFFICULTY_CHOICES: readonly Choice<PerceivedDifficulty>[] = [
  { value: 'too_easy', label: 'خیلی سبک' },
  { value: 'easy', label: 'سبک' },
  { value: 'appropriate', label: 'مناسب' },
  { value: 'hard', label: 'سنگین' },
  { value: 'too_hard', label: 'خیلی سنگین' },
];

/**
 * Runs from best to worst, unlike the satisfaction and progress lists, which begin with the worst
 * answer.
 */
export const RECOVERY_CHOICES: readonly Choice<RecoveryRating>[] = [
  { value: 'good', label: 'خوب' },
  { value: 'average', label: 'متوسط' },
  { value: 'poor', label: 'ضعیف' },
];

export const SATISFACTION_CHOICES: readonly Choice<Satisfaction>[] = [
  { value: 'very_dissatisfied', label: 'خیلی ناراضی' },
  { value: 'dissatisfied', label: 'ناراضی' },
  { value: 'neutral', label: 'معمولی' },
  { value: 'satisfied', label: 'راضی' },
  { value: 'very_satisfied', label: 'خیلی راضی' },
];

export const PROGRESS_CHOICES: readonly Choice<ProgressRating>[] = [
  { value: 'declined', label: 'کمتر شد' },
  { value: 'unchanged', label: 'بدون تغییر' },
  { value: 'improved', label: 'بهتر شد' },
];

export const REPLACEMENT_REASON_CHOICES: readonly Choice<ExerciseReplacementReason>[] = [
  { value: 'equipment_unavailable', label: 'تجهیزاتش را ندارم' },
  { value: 'uncomfortable', label: 'با این حرکت راحت نیستم' },
  { value: 'pain_or_discomfort', label: 'درد یا ناراحتی دارم' },
  { value: 'temporary_unavailable', label: 'فعلاً دستگاه/محل در دسترس نیست' },
  { value: 'dislike', label: 'این حرکت را دوست ندارم' },
  { value: 'other', label: 'دلیل دیگر' },
];

/**
 * `persistent` has an effect on the phone too: `useReplaceExercise` then removes the stored PDF of
 * the plan.
 */
export const REPLACEMENT_SCOPE_CHOICES: readonly Choice<ExerciseReplacementInput['scope']>[] = [
  { value: 'this_time', label: 'فقط همین بار' },
  { value: 'persistent', label: 'از این به بعد' },
];

/** Falls back to the raw value if the app doesn't know it yet. */
export const choiceLabel = (choices: readonly Choice[], value: string): string =>
  choices.find((choice) => choice.value === value)?.label ?? value;
