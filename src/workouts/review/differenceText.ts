/*
 * Turns the change types and the loosely typed values of a plan difference into Persian text.
 * `formatDifferenceValue` handles numbers, strings and missing values itself and passes records to
 * `objectText`, which picks the field by change type. Exercise ids are looked up in the given
 * plan. Input that isn't recognised falls back to the raw id, the raw type or JSON.
 */
import { formatPersianNumber } from '@/design/text/persianNumber';
import { isRecord } from '@/core/isRecord';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';

const labels = new Map([
  ['day_added', 'افزودن روز'],
  ['day_removed', 'حذف روز'],
  ['day_title_changed', 'عنوان روز'],
  ['exercise_added', 'افزودن حرکت'],
  ['exercise_changed', 'تغییر حرکت'],
  ['exercise_reordered', 'ترتیب حرکت'],
  ['exercise_removed', 'حذف حرکت'],
  ['notes_changed', 'یادداشت حرکت'],
  ['prescription_changed', 'نوع اجرا'],
  ['reps_range_changed', 'محدوده تکرار'],
  ['rest_changed', 'زمان استراحت'],
  ['rir_changed', 'RIR'],
  ['sets_changed', 'تعداد ست'],
]);

export const changeTypeOf = (value: unknown): string => (typeof value === 'string' ? value : 'change');

export const changeLabel = (changeType: string): string => labels.get(changeType) ?? changeType;

/**
 * Formats the old or the new value of a change. An old value needs the old `plan`, because the new one may lack the
 * exercise's name.
 */
export function formatDifferenceValue(value: unknown, changeType: string, plan: WorkoutPlan | null): string {
  // Only a rest change gets a unit: 90 becomes «۹۰ ثانیه», while 4 sets stay «۴».
  if (typeof value === 'number') return formatPersianNumber(value) + (changeType === 'rest_changed' ? ' ثانیه' : '');
  if (typeof value === 'string') return exerciseNameOf(value, plan);
  if (value === null || value === undefined) return '—';
  // A null from `objectText` falls through to JSON, so `{ rir: 2 }` is shown as `{"rir":2}`.
  return (isRecord(value) && objectText(value, changeType, plan)) || JSON.stringify(value);
}

function objectText(value: Record<string, unknown>, changeType: string, plan: WorkoutPlan | null): string | null {
  switch (changeType) {
    case 'day_added':
    case 'day_removed':
    case 'day_title_changed':
      return textOr(value.title_fa, 'روز');
    case 'exercise_added':
    case 'exercise_removed':
      return typeof value.exercise_id === 'string' ? exerciseNameOf(value.exercise_id, plan) : 'حرکت';
    case 'notes_changed':
      return textOr(value.fa, 'بدون یادداشت');
    case 'prescription_changed':
      return value.mode === 'duration' ? 'زمانی' : 'تکراری';
    case 'reps_range_changed': {
      const { min, max } = value;
      // A range needs both bounds. With only `{ min: 8 }` the null makes the caller show
      // `{"min":8}`.
      if (typeof min !== 'number' || typeof max !== 'number') return null;
      return `${formatPersianNumber(min)}–${formatPersianNumber(max)} تکرار`;
    }
    default:
      return null;
  }
}

/**
 * `||` makes an empty string use the fallback too, which `??` would not.
 */
const textOr = (value: unknown, fallback: string) => (typeof value === 'string' && value) || fallback;

function exerciseNameOf(id: string, plan: WorkoutPlan | null): string {
  const exercises = plan?.days.flatMap((day) => day.exercises) ?? [];
  // Without a plan the list is empty, so the id itself is returned, as for an unknown exercise.
  return exercises.find(({ exercise }) => exercise.id === id)?.exercise.name_fa ?? id;
}
