/*
 * Runs the workout API clients against an in-process sample service. Each test signs in as one of
 * the sample people, who differ in the state of their plans, and then calls the clients as the app
 * would. Faults set on the service replace its answers, and the recorded requests show what was
 * really sent. The steps inside a test build on each other, so their order matters.
 */
import { type people } from '../../sample-service/people';
import { createSampleService } from '../../sample-service/sampleService';
import { signInWithApp } from '../../sample-service/testing/signInWithApp';
import { createWorkoutCycleApi } from './cycle/workoutCycleApi';
import {
  emptyCompletionFeedbackForm,
  emptyWeeklyCheckInForm,
  toCompletionFeedbackInput,
  toWeeklyCheckInInput,
} from './cycle/cycleForms';
import { createWorkoutPlanApi } from './plans/workoutPlanApi';
import { createWorkoutReviewApi } from './review/workoutReviewApi';
import { createProgramTimelineApi } from './timeline/programTimelineApi';

/**
 * Every call creates a separate service, so changes made in one don't reach another.
 */
async function openWorkouts(as: keyof typeof people) {
  const service = createSampleService({ log: () => {} });
  const sent: Request[] = [];
  const { request, download } = await signInWithApp((url, init) => {
    // Recorded before the service answers, so that requests that fail are in the list too.
    // Requests made while signing in also pass through here, which is why tests filter by URL or
    // look at the last entry.
    sent.push(new Request(url, init));
    return service.fetch(url, init);
  }, as);
  return {
    service,
    sent,
    plans: createWorkoutPlanApi(request, download),
    cycle: createWorkoutCycleApi(request),
    reviews: createWorkoutReviewApi(request),
    timeline: createProgramTimelineApi(request),
  };
}

test('a retried plan generation reuses its idempotency key and creates one plan', async () => {
  const { service, sent, plans } = await openWorkouts('both');
  const path = '/api/v1/workout-plans/generate';
  // Loses one answer: the first `generate` rejects, and the second gets through.
  service.fail({ path, answer: 'lost', times: 1 });
  await expect(plans.generate()).rejects.toThrow();
  const { plan, notice_code } = await plans.generate();
  // The attempts are compared by their header. A set of size 1 means that they all carried the
  // same key.
  const keys = sent.filter(({ url }) => url.endsWith(path)).map(({ headers }) => headers.get('Idempotency-Key'));
  expect(new Set(keys).size).toBe(1);
  expect([plan.status, notice_code]).toEqual(['pending_review', null]);

  const history = await plans.getHistory();
  // The new plan comes first. A single `pending_review` entry shows that the repeated request
  // didn't create a second plan, and index 2 is the active plan that the next line compares.
  expect(history.map(({ status }) => status)).toEqual(['pending_review', 'superseded', 'active', 'superseded']);
  expect((await plans.getActive())?.id).toBe(history[2]?.id);
  expect(await plans.get(plan.id)).toEqual(history[0]);
  const pdf = await plans.downloadPdf(plan.id);
  // A PDF file begins with the characters `%PDF`, so the first four bytes show that the content
  // arrived undamaged by text decoding.
  expect([pdf.contentType, String.fromCharCode(...pdf.bytes.slice(0, 4))]).toEqual(['application/pdf', '%PDF']);
  await plans.deletePlan(history[3]!.id);
  expect(await plans.getHistory()).toHaveLength(3);
  expect(await plans.isAiNetworkUnavailable()).toBe(false);
});

test('a missing record reads as null while other failures throw, and plan IDs are URL-encoded', async () => {
  const { service, sent, plans, cycle, reviews } = await openWorkouts('newcomer');
  // The methods are passed without their object, so they must not depend on `this`.
  const optional = [plans.getActive, cycle.getCurrent, cycle.getWeeklyCheckIn, cycle.getCompletionFeedback];
  for (const read of [...optional, reviews.getCurrent]) expect(await read()).toBeNull();
  await expect(plans.get('a/b c')).rejects.toMatchObject({ code: 'WORKOUT_PLAN_NOT_FOUND' });
  // Has to follow the `get` directly, since it looks at the last request sent. The slash becomes
  // `%2F` and the space `%20`, which keeps the ID in one path segment.
  expect(sent.at(-1)?.url).toMatch(/workout-plans\/a%2Fb%20c$/);

  // Without `times`, the fault lasts for all four reads, until `clearFaults`.
  service.fail({ answer: { status: 500, body: {} } });
  for (const read of optional) await expect(read()).rejects.toMatchObject({ status: 500 });
  service.clearFaults();
  // A Wi-Fi sign-in page can answer with status 200. It must count as a failure and not as a
  // missing plan, which would read as null.
  service.fail({ answer: { status: 200, body: '<html>Sign in to the Wi-Fi</html>' } });
  await expect(plans.getActive()).rejects.toThrow();
  await expect(plans.getHistory()).rejects.toThrow();
});

test('every workout request rejects a response in the wrong format', async () => {
  const { service, plans, cycle, reviews, timeline } = await openWorkouts('training');
  // Valid JSON with none of the expected fields. It is set after signing in, because it has no
  // `path` and would otherwise answer those requests too.
  service.fail({ answer: { status: 200, body: { result: 'ok' } } });
  const calls = [
    plans.generate,
    plans.getActive,
    plans.getHistory,
    cycle.getCurrent,
    () => cycle.start({ start_date: '2025-03-01', timezone: 'Asia/Tehran', workout_plan_id: 'plan' }),
    cycle.getWeeklyCheckIn,
    () => cycle.saveWeeklyCheckIn(toWeeklyCheckInInput(emptyWeeklyCheckInForm)),
    cycle.getCompletionFeedback,
    () => cycle.saveCompletionFeedback(toCompletionFeedbackInput(emptyCompletionFeedbackForm)),
    reviews.getCurrent,
    () => reviews.accept('review', 1),
    () => timeline.getToday('Asia/Tehran'),
  ];
  for (const call of calls) await expect(call()).rejects.toThrow(/^Invalid .* response$/);
});

test("a cycle's sessions, check-in, replacement and final feedback are saved", async () => {
  const { plans, cycle, timeline } = await openWorkouts('training');
  // Fetches again on each call, so the later check sees the state after the session was completed.
  const today = async () => (await timeline.getToday('Asia/Tehran')).workout!;
  const { today_session, next_session } = await today();
  await cycle.completeSession(today_session!.id);
  await expect(cycle.skipSession(next_session!.id)).rejects.toMatchObject({ code: 'WORKOUT_SESSION_NOT_ACTIONABLE' });
  // Today's date is already taken by the session just completed, so moving the next one there is a
  // conflict.
  await expect(
    cycle.rescheduleSession(next_session!.id, { scheduled_date: today_session!.scheduled_date }),
  ).rejects.toMatchObject({ code: 'WORKOUT_SESSION_DATE_CONFLICT' });
  expect((await today()).state).toBe('completed_today');

  // The form doesn't contain a week; the service's answer supplies `week_number`.
  const saved = await cycle.saveWeeklyCheckIn(
    toWeeklyCheckInInput({ ...emptyWeeklyCheckInForm, sessionsCompleted: 2 }),
  );
  expect(saved).toMatchObject({ week_number: 3, sessions_completed: 2 });
  expect(await cycle.getWeeklyCheckIn()).toEqual(saved);

  const planned = (await plans.getActive())!.days[0]!.exercises[0]!;
  const replacement_exercise_id = planned.alternatives[0]!.exercise.id;
  const replacement = { workout_plan_exercise_id: planned.id, replacement_exercise_id, reason: 'dislike' } as const;
  await cycle.recordReplacement({ ...replacement, scope: 'persistent' });
  // The plan is read again, because `planned` still holds the exercise from before the
  // replacement.
  expect((await plans.getActive())!.days[0]!.exercises[0]!.exercise.id).toBe(replacement_exercise_id);

  // Final feedback needs a member whose cycle is at its end, hence a second service with another
  // person.
  const finished = (await openWorkouts('finishing')).cycle;
  expect(await finished.getCompletionFeedback()).toMatchObject({ is_due: true, feedback: null });
  const feedback = toCompletionFeedbackInput({ ...emptyCompletionFeedbackForm, note: 'عالی بود.' });
  expect(await finished.saveCompletionFeedback(feedback)).toMatchObject({ feedback });
});

test('accepting a proposal requires its current revision, and the accepted plan can be started', async () => {
  const { plans, cycle, reviews, timeline } = await openWorkouts('waiting');
  const { id, draft_revision, difference_summary, proposed_plan } = (await reviews.getCurrent())!;
  expect(difference_summary.map(({ change_type }) => change_type)).toContain('exercise_changed');
  // One below the current revision is refused. The proposal stays open, so the next line can
  // accept it with the right number.
  await expect(reviews.accept(id, draft_revision - 1)).rejects.toMatchObject({ code: 'STALE_DRAFT_REVISION' });
  expect((await reviews.accept(id, draft_revision)).status).toBe('approved');
  expect(await reviews.getCurrent()).toBeNull();

  const active = (await plans.getActive())!;
  expect(active.days).toEqual(proposed_plan?.days);
  // The start date comes from the service's own today and not from the clock of the machine that
  // runs the test.
  const { local_date } = await timeline.getToday('Asia/Tehran');
  const start = { start_date: local_date, timezone: 'Asia/Tehran', workout_plan_id: active.id };
  expect(await cycle.start(start)).toMatchObject({ status: 'active', current_week: 1, duration_weeks: 8 });

  // The first service's proposal is already accepted, so rejecting needs a new one. Reusing `id`
  // and `draft_revision` works only while the sample data give both services the same values.
  const other = (await openWorkouts('waiting')).reviews;
  expect(await other.reject(id, draft_revision, 'زانویم درد می‌گیرد.')).toMatchObject({
    status: 'member_changes_requested',
    member_rejection_note: 'زانویم درد می‌گیرد.',
  });
});
