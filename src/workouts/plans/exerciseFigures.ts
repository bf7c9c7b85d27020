/*
 * Turns a planned exercise into four labelled texts. `targetRange` picks seconds or repetitions by
 * the prescription mode, and missing numbers become null instead of text.
 */
import { RTL_MARK } from '@/design/text/direction';
import { wholeNumber } from './wholeNumber';
import { type WorkoutPlanExercise } from './workoutPlanRecords';

type Figure = { label: string; value: string | null };

/**
 * Compares with null and undefined rather than testing truthiness, so that 0 is still shown.
 */
const isPresent = (value: number | null | undefined): value is number => value !== null && value !== undefined;

function targetRange(target: WorkoutPlanExercise): string | null {
  const isTimed = target.prescription_mode === 'duration';
  const [min, max] = isTimed
    ? [target.duration_min_seconds, target.duration_max_seconds]
    : [target.reps_min, target.reps_max];
  // One bound is enough and stands for both: a lone maximum of 10 gives 10–10, and a lone minimum
  // of 30 seconds gives 30–30.
  const low = min ?? max;
  if (!isPresent(low)) return null;
  return `${RTL_MARK}${wholeNumber(low)}–${wholeNumber(max ?? low)}${isTimed ? 'ث' : ''}`;
}

/** The prescription, always in the same four columns, so that rows can be compared; null leaves a column empty. */
export function exerciseFigures(planned: WorkoutPlanExercise): Figure[] {
  const { prescription_mode, sets, rest_seconds, rir } = planned;
  return [
    { label: 'ست', value: isPresent(sets) ? wholeNumber(sets) : null },
    { label: prescription_mode === 'duration' ? 'زمان' : 'تکرار', value: targetRange(planned) },
    { label: 'استراحت', value: isPresent(rest_seconds) ? `${wholeNumber(rest_seconds)}ث` : null },
    { label: 'RIR', value: isPresent(rir) ? wholeNumber(rir) : null },
  ];
}
