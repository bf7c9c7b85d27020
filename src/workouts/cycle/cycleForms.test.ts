/*
 * Checks the conversions between the forms and the service's records in both directions, above all
 * where they are not symmetrical: pain details without pain, blank notes and missing answers.
 */
import {
  completionFeedbackFormFromResponse,
  emptyCompletionFeedbackForm,
  emptyWeeklyCheckInForm,
  toCompletionFeedbackInput,
  toWeeklyCheckInInput,
  weeklyCheckInFormFromResponse,
} from './cycleForms';

test('a weekly check-in is read back as it was sent, and sends its pain note only with pain', () => {
  const form = { ...emptyWeeklyCheckInForm, sessionsCompleted: 3, affectedExerciseId: 'squat', painNote: ' زانو ' };
  // The form has an exercise and a note, but `hasPainOrLimitation` is still false, so neither is
  // sent.
  expect(toWeeklyCheckInInput(form).pain_follow_up).toBeNull();

  const sent = toWeeklyCheckInInput({ ...form, hasPainOrLimitation: true });
  expect(sent).toMatchObject({
    sessions_completed: 3,
    pain_follow_up: { workout_plan_exercise_id: 'squat', note_optional: 'زانو' },
  });
  // The note comes back as «زانو» without its outer spaces, because they were trimmed on sending.
  expect(weeklyCheckInFormFromResponse({ ...sent, week_number: 2 })).toEqual({
    ...form,
    hasPainOrLimitation: true,
    painNote: 'زانو',
  });
  expect(weeklyCheckInFormFromResponse(null)).toEqual(emptyWeeklyCheckInForm);
});

test('completion feedback fills missing answers with defaults and sends a blank note as null', () => {
  const form = completionFeedbackFormFromResponse({ strength_progress: 'improved', note_optional: null });
  expect(form).toEqual({ ...emptyCompletionFeedbackForm, strengthProgress: 'improved' });
  // A note of two spaces is trimmed to an empty text and becomes null, while « کمر » only loses
  // its spaces.
  expect(toCompletionFeedbackInput({ ...form, note: '  ', painFeedback: ' کمر ' })).toMatchObject({
    strength_progress: 'improved',
    note_optional: null,
    pain_or_limitation_feedback: 'کمر',
  });
});
