/*
 * Turns a coach's review case and its errors into what the desk works with: a draft to edit,
 * whether the case can still change, and Persian texts for statuses and failures. The status
 * checks take plain strings, so an unknown status gets no label and counts as open.
 * `closedCaseVersion` names the same three statuses as `closedStatuses`, so a change to one has to
 * reach the other.
 */
import { ApiError, UnknownOutcomeError } from '@/core/errors/apiError';
import { resolveAppError } from '@/core/errors/resolveAppError';
import { isRecord } from '@/core/isRecord';
import { type WorkoutReviewStatus } from '@/workouts/review/workoutReviewRecords';
import { type CoachWorkoutReview, type WorkoutReviewDraft } from './coachReviewRecords';

/**
 * `days` is the case's own array, not a copy, so an edit has to build a new one. Without a day
 * list the draft starts empty.
 */
export const getCoachDraft = ({ coach_note, draft, draft_revision }: CoachWorkoutReview): WorkoutReviewDraft => ({
  coach_note,
  days: Array.isArray(draft?.days) ? draft.days : [],
  expected_revision: draft_revision,
});

export const hasRequiredRejectionExplanation = (explanation: string): boolean => explanation.trim() !== '';

/**
 * A rejected case is left out because the coach goes on to correct and resubmit it.
 */
const closedStatuses = new Set<string>(['approved', 'awaiting_member_acceptance', 'superseded']);

export const isCoachReviewReadOnly = (status: string, isOffline: boolean): boolean =>
  isOffline || closedStatuses.has(status);

const statusLabels: Record<WorkoutReviewStatus, string> = {
  pending: 'در انتظار بررسی',
  claimed: 'در حال بررسی',
  awaiting_member_acceptance: 'در انتظار تأیید کاربر',
  member_changes_requested: 'درخواست اصلاح کاربر',
  approved: 'تأییدشده',
  rejected: 'برگشت‌داده‌شده برای اصلاح',
  superseded: 'بایگانی‌شده',
};

/** Undefined for an unknown status. */
export const coachReviewStatusLabel = (status: string): string | undefined =>
  Object.hasOwn(statusLabels, status) ? statusLabels[status as WorkoutReviewStatus] : undefined;

/** The label of a closed case; undefined for an open one. */
export function closedCaseVersion(status: string): string | undefined {
  if (status === 'awaiting_member_acceptance') return 'پیشنهاد ارسال‌شده برای کاربر';
  if (status === 'approved') return 'نسخه تأییدشده';
  return status === 'superseded' ? coachReviewStatusLabel(status) : undefined;
}

const localMessages = new Map<unknown, string>([
  ['STALE_DRAFT_REVISION', 'نسخهٔ پرونده تغییر کرده است؛ آن را دوباره دریافت کن.'],
  ['REVIEW_LEASE_EXPIRED', 'زمان بررسی تمام شده است؛ پرونده را دوباره باز کن.'],
  ['REVIEW_ALREADY_CLAIMED', 'این پرونده در اختیار مربی دیگری است.'],
]);

export function coachReviewErrorMessage(error: unknown): string {
  // These two go to the shared resolver even if `localMessages` has their code. That map serves
  // other objects with a `code`; whatever it lacks gets the general sentence.
  if (error instanceof ApiError || error instanceof UnknownOutcomeError) {
    return resolveAppError(error, { audience: 'coach', context: 'specialist_review', locale: 'fa' }).message;
  }
  const message = isRecord(error) ? localMessages.get(error.code) : undefined;
  return message ?? 'عملیات بازبینی انجام نشد؛ اتصال و وضعیت پرونده را بررسی کن.';
}
