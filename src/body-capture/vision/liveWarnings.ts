/*
 * Turns the model's raw output into a graded pose and reduces the grade to a short list of live
 * hints. Raw output is normalised first, then graded against the silhouette, and the grade's
 * warnings and reject code are looked up in one table. That table also fixes the order of the
 * hints and holds their labels.
 */
import {
  normalizeBodyVisionResult,
  type NormalizedBodyVisionResult,
  type RawBodyVisionResult,
} from './bodyVisionResult';
import {
  type PoseGradingRequest,
  type PoseRejectCode,
  type PoseValidationResult,
  type PoseWarning,
  validatePoseWithGhost,
} from './poseGrading';

/**
 * `Extract` keeps only members that exist in `PoseWarning`, so a code renamed there makes the
 * table below fail to compile.
 */
export type LiveWarning = Extract<
  PoseWarning,
  'person_missing' | 'multiple_people' | 'body_out_of_frame' | 'too_close' | 'too_far' | 'wrong_view'
>;

/** In the order in which they are shown. */
const liveWarnings: { code: LiveWarning; rejectCode?: PoseRejectCode; label: string }[] = [
  { code: 'person_missing', rejectCode: 'body_not_detected', label: 'بدن پیدا نشد' },
  { code: 'multiple_people', rejectCode: 'multiple_people_detected', label: 'فقط یک نفر باید در کادر باشد' },
  { code: 'body_out_of_frame', rejectCode: 'body_out_of_frame', label: 'تمام بدن داخل کادر نیست' },
  { code: 'too_close', label: 'کمی دورتر بایست' },
  { code: 'too_far', label: 'کمی نزدیک‌تر بایست' },
  { code: 'wrong_view', rejectCode: 'unexpected_body_view', label: 'نمای انتخاب‌شده را رعایت کن' },
];

/** The warnings that the member can act on right away. */
export const liveWarningsFromValidation = ({ warnings, hardRejectCode }: PoseValidationResult): LiveWarning[] =>
  liveWarnings
    .filter(({ code, rejectCode }) => warnings.includes(code) || (rejectCode && rejectCode === hardRejectCode))
    .map(({ code }) => code);

/**
 * The `!` holds as long as the table has a row for every `LiveWarning`; the compiler doesn't check
 * that.
 */
export const liveWarningLabel = (code: LiveWarning): string => liveWarnings.find((known) => known.code === code)!.label;

/** Throws if the model's output is invalid. */
export function validateNativeBodyVisionResult(
  raw: RawBodyVisionResult,
  options: Omit<PoseGradingRequest, 'poses'>,
): { normalized: NormalizedBodyVisionResult; validation: PoseValidationResult } {
  // Must come before grading, which reads the normalised landmarks.
  const normalized = normalizeBodyVisionResult(raw);
  return { normalized, validation: validatePoseWithGhost({ ...options, poses: normalized.landmarks }) };
}
