/*
 * Checks the maximum age once and returns the clock and the two tests of a saved time that rely on
 * it.
 */
import { ONBOARDING_DRAFT_MAX_AGE_MILLISECONDS } from './onboardingState';

export type DraftOptions = { maxAgeMilliseconds?: number; now?: () => number };
export type DraftAge = ReturnType<typeof draftAge>;

/** Decides when an onboarding draft has expired, for both draft stores. */
export function draftAge({
  maxAgeMilliseconds = ONBOARDING_DRAFT_MAX_AGE_MILLISECONDS,
  now = Date.now,
}: DraftOptions = {}) {
  if (!Number.isFinite(maxAgeMilliseconds) || maxAgeMilliseconds <= 0) {
    throw new RangeError('Onboarding draft max age must be a positive finite number');
  }
  return {
    now,
    isTime: (savedAt: unknown): savedAt is number => Number.isFinite(savedAt) && Number(savedAt) >= 0,
    // The limit itself still counts as fresh: a draft expires one millisecond after it. A time in
    // the future gives a negative age and isn't too old.
    isTooOld: (savedAt: number) => now() - savedAt > maxAgeMilliseconds,
  };
}
