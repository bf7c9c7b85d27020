/*
 * Holds the rules and texts that the physician's screens share: status labels, when a case is
 * read-only, whether two plans are the same revision, and the wording of errors and nutrient
 * results. They are pure functions over small lookup tables. Each lookup has a fallback, so a
 * status or code that isn't in a table still gives a readable text.
 */
import { ApiError } from '@/core/errors/apiError';
import { isRecord } from '@/core/isRecord';
import { nutrientStatus, type NutrientStatus } from '@/nutrition-plans/nutrients/nutrientStatus';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';

const statusLabels = new Map([
  ['pending', 'در انتظار بررسی'],
  ['in_review', 'در حال بررسی'],
  ['awaiting_lab_information', 'در انتظار آزمایش'],
  ['changes_requested', 'نیازمند اصلاح'],
  ['approved', 'تأییدشده'],
  ['rejected', 'ردشده'],
  ['invalidated_by_revision', 'نسخه منقضی‌شده'],
]);

/**
 * Null and undefined become an empty key, which isn't in the table, so they get the same general
 * label as an unknown status.
 */
export const physicianReviewStatusLabel = (status: string | null | undefined): string =>
  statusLabels.get(status ?? '') ?? 'نیازمند بررسی';

/**
 * `awaiting_lab_information` is left out on purpose of the rule below: such a case stays editable
 * while online, and so does one with an unknown status.
 */
const closedStatuses = new Set(['approved', 'rejected', 'invalidated_by_revision']);

export const isPhysicianPlanReadOnly = (status: string, isOffline: boolean): boolean =>
  isOffline || closedStatuses.has(status);

type PlanState = Pick<NutritionPlan, 'id' | 'revision' | 'review_status'>;

/** Whether the plan on screen is still the current one. */
export const samePhysicianPlanRevision = (shown: PlanState, fresh: PlanState): boolean =>
  shown.id === fresh.id && shown.revision === fresh.revision && shown.review_status === fresh.review_status;

export const hasRequiredPhysicianDecisionNotes = (notes: string): boolean => notes.trim() !== '';

/**
 * The keys are `unknown` because the `code` of an arbitrary record is, which allows the lookup
 * without a cast.
 */
const localMessages = new Map<unknown, string>([
  ['STALE_PLAN_REVISION', 'نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را بررسی کن.'],
  ['REVIEW_ASSIGNED_TO_ANOTHER_PHYSICIAN', 'این پرونده در اختیار پزشک دیگری است.'],
  ['REVIEW_NOT_IN_PROGRESS', 'این پرونده دیگر در وضعیت بررسی نیست.'],
]);

export function physicianErrorMessage(error: unknown): string {
  // These texts are for plain records with a `code`, such as `{ code: 'STALE_PLAN_REVISION' }`. An
  // `ApiError` is excluded first and gets its text from the shared function, as does anything that
  // isn't a record.
  const message = error instanceof ApiError || !isRecord(error) ? undefined : localMessages.get(error.code);
  return (
    message ??
    mobileRequestErrorMessage(error, 'عملیات پزشک انجام نشد؛ اتصال و وضعیت پرونده را بررسی کن.', {
      audience: 'physician',
    })
  );
}

const enough = { label: 'مناسب', state: 'idle' } as const;
const tooLittle = { label: 'کمتر از حد هدف', state: 'attention' } as const;
const tooMuch = { label: 'بیشتر از حد هدف', state: 'attention' } as const;
/**
 * Takes precedence over the shared `nutrientStatus`. Note that `fail` counts as too much, not as
 * too little.
 */
const nutrientValidations = new Map<string, NutrientStatus>([
  ['adequate', enough],
  ['pass', enough],
  ['within_range', enough],
  ['low', tooLittle],
  ['below_minimum', tooLittle],
  ['high', tooMuch],
  ['above_maximum', tooMuch],
  ['fail', tooMuch],
]);

/** The label of a nutrient's status. Only a status that needs attention is highlighted. */
export function nutrientValidation(status: string): NutrientStatus {
  const { label, state } = nutrientValidations.get(status) ?? nutrientStatus(status);
  // A label equal to the raw status is no text for a physician, so it is replaced and highlighted.
  if (label === status) return { label: 'نیازمند بررسی', state: 'attention' };
  // Reduces the shared states to two. `done` becomes `idle`, and every state other than these two
  // asks for attention.
  return { label, state: state === 'done' || state === 'idle' ? 'idle' : 'attention' };
}
