import { ApiError } from '@/core/errors/apiError';
import { type Answers } from '@/core/profile/answer';
import { basicsAnswers, exerciseAnswers, preferenceAnswers, safetyAnswers } from '@/core/profile/nutritionAnswers';
import { sharedAnswers, trainingAnswers } from '@/core/profile/profileAnswers';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';

/** The answers of each onboarding stage. */
const stages = {
  shared_profile: sharedAnswers,
  nutrition_safety: safetyAnswers,
  training_profile: trainingAnswers,
  exercise_context: exerciseAnswers,
  nutrition_basics: basicsAnswers,
  nutrition_preferences: preferenceAnswers,
} satisfies Record<string, Answers>;

type Refusal = { stage: keyof typeof stages; name: string; label: string };

/** Finds the onboarding's answers that the service has rejected, by the field names in its validation error. */
export function refusedAnswers(error: unknown): Refusal[] {
  const details = (error instanceof ApiError && error.validationDetails) || [];
  return details.flatMap(({ field, loc = [] }) => {
    const path = (field ? field.split('.') : loc).map(String);
    for (const [stage, answers] of Object.entries(stages)) {
      for (const [name, answer] of Object.entries(answers as Answers)) {
        const stored = (answer as { storedAs?: string }).storedAs ?? name;
        if (path.includes(stored)) return { stage: stage as Refusal['stage'], name, label: answer.label };
      }
    }
    return [];
  });
}

/** A message for each rejected field. */
export const refusalsByField = (error: unknown): Readonly<Record<string, string>> =>
  Object.fromEntries(refusedAnswers(error).map(({ name }) => [name, 'این پاسخ پذیرفته نشد. آن را اصلاح کن.']));

/** A message that names the rejected answers; null for any other error. */
export function refusalMessage(error: unknown): string | null {
  const labels = [...new Set(refusedAnswers(error).map(({ label }) => `«${label}»`))];
  if (labels.length === 0) return null;
  const isNamed = error instanceof ApiError && error.code !== null && error.code !== 'VALIDATION_ERROR';
  const reason = isNamed ? mobileRequestErrorMessage(error, '') : 'پذیرفته نشد. آن را اصلاح کن.';
  return `${labels.join('، ')}: ${reason}`;
}
