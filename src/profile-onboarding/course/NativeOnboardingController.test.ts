/*
 * Tests the signed-in onboarding from the controller down to the sample service, with a draft
 * store in memory. `openController` signs a sample person in, wraps the API to record its requests
 * and builds the controller on top. Most tests then call `initialize` and the save methods in the
 * order of the steps, and compare three things: the returned state, the stored draft and what the
 * service has kept. The last tests check the functions for the first step and for progress without
 * a service.
 */
import { people } from '../../../sample-service/people';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { basics, memoryDraft, preferences, safety, shared, stateAt as at, training } from '../testing/answers';
import { NativeOnboardingController, onboardingStateForRemoteStatus } from './NativeOnboardingController';
import { createOnboardingApi } from './onboardingApi';
import { getOnboardingStageProgress, getQuestionProgress, nextQuestionIndex } from './onboardingProgress';
import { createInitialOnboardingState, type OnboardingState } from './onboardingState';

/**
 * `as` chooses the sample person and `draft` is what the phone has stored before the start. Each
 * call creates its own service and store, so faults and answers don't leak between tests.
 */
async function openController(as: keyof typeof people = 'newcomer', draft: OnboardingState | null = null) {
  const service = createSampleService({ log: () => {} });
  const requests: string[] = [];
  const { request } = await signInWithApp(service.fetch, as);
  const api = createOnboardingApi((options) => {
    // Records entries such as "PUT nutrition/profile", before the request is sent, so failed
    // requests are listed too. Signing in doesn't go through this wrapper and isn't counted.
    requests.push(`${options.method ?? 'GET'} ${options.path.replace('/api/v1/', '')}`);
    return request(options);
  });
  const store = memoryDraft(draft);
  return { service, requests, api, store, controller: new NativeOnboardingController(api, store) };
}

test('completing the training onboarding makes the member ready and deletes the draft', async () => {
  const { controller, store, api } = await openController();
  expect(await controller.initialize()).toEqual(createInitialOnboardingState());
  await controller.selectProductMode('training');
  await controller.saveSharedProfile(shared);
  // The returned state and the stored draft must be equal after a step, or a restart would
  // continue from something else.
  expect(await controller.saveTrainingProfile(training)).toEqual(store.stored);
  expect(store.stored).toMatchObject({ step: 'review', shared, training });
  expect(await controller.complete()).toMatchObject({ step: 'complete' });
  // The draft goes only with the completion; at the review step above it was still stored.
  expect(store.stored).toBeNull();
  expect(await api.getProfileStatus()).toEqual({ completion_state: 'training_ready', product_mode: 'training' });
});

test("a step can be retried if its request fails or its draft can't be saved", async () => {
  const { controller, store, service } = await openController();
  await controller.initialize();
  // Fails a single request, so the identical second call shows that the step is repeatable.
  service.fail({ path: '/api/v1/profile/mode', answer: 'lost', times: 1 });
  await expect(controller.selectProductMode('both')).rejects.toThrow();
  await controller.selectProductMode('both');
  // Now the service works and the phone's storage fails, again only once.
  jest.spyOn(store, 'save').mockRejectedValueOnce(new Error('The disk is full.'));
  await expect(controller.saveSharedProfile(shared)).rejects.toThrow('The disk is full.');
  // The controller must not move ahead of its draft: after the failed save it is still at the old
  // step, without the answers.
  expect(controller.getState()).toMatchObject({ step: 'shared_profile', shared: null });
  expect(await controller.saveSharedProfile(shared)).toMatchObject({ step: 'nutrition_safety', shared });
});

test('selecting a mode saves it before loading its answers, and can be retried if loading fails', async () => {
  const { controller, api, service } = await openController();
  await controller.initialize();
  await controller.selectProductMode('training');
  await controller.saveSharedProfile(shared);
  await controller.goBack();
  // The two steps back lead from the training questions over the shared profile to the choice of
  // mode.
  await controller.goBack();
  // Only GET requests fail, so the new mode can still be written. Without `times`, the fault lasts
  // until `clearFaults`.
  service.fail({ path: '/api/v1/nutrition', method: 'GET', answer: { status: 403 } });
  await expect(controller.selectProductMode('nutrition')).rejects.toThrow();
  // The call was rejected, yet the service already has the new mode, which proves that the write
  // comes before the reads.
  expect(await api.getProfileStatus()).toMatchObject({ product_mode: 'nutrition' });
  service.clearFaults();
  // The shared answers given in training mode survive the change of mode.
  expect(await controller.selectProductMode('nutrition')).toMatchObject({ step: 'shared_profile', shared });
});

test('training answers can be changed after a step back, even if a second POST returns a 409', async () => {
  const { controller, api, service } = await openController();
  await controller.initialize();
  await controller.selectProductMode('training');
  await controller.saveSharedProfile(shared);
  await controller.saveTrainingProfile(training);
  await controller.goBack();
  const refusal = { code: 'PROFILE_ALREADY_EXISTS', message: 'This member has a profile.' };
  // From here on, creating a profile is refused, so the changed answers have to reach the service
  // in another way than a successful POST.
  service.fail({ path: '/api/v1/profile', method: 'POST', answer: { status: 409, body: refusal } });
  // Covers a changed number and a null, which must be stored like any other answer.
  const changed = { ...training, session_duration_minutes: 45, waist_circumference_cm: null };
  expect(await controller.saveTrainingProfile(changed)).toMatchObject({ step: 'review', training: changed });
  expect(await api.getProfile()).toMatchObject(changed);
});

test('the onboarding continues only after medical answers that the service blocks are changed', async () => {
  const { controller } = await openController();
  await controller.initialize();
  await controller.selectProductMode('nutrition');
  await controller.saveSharedProfile(shared);
  // Unlike the other steps, this one returns the state together with `blocked` and the service's
  // decision.
  const refused = await controller.saveNutritionSafety({ ...safety, emergency_or_danger_symptoms: true });
  expect(refused).toMatchObject({ blocked: true, decision: { outcome: 'unsupported_or_hard_blocked' } });
  // The rejected answers stay in the form.
  expect(refused.state).toMatchObject({ step: 'nutrition_safety', safety: { emergency_or_danger_symptoms: true } });
  const accepted = await controller.saveNutritionSafety(safety);
  expect(accepted).toMatchObject({ blocked: false, state: { step: 'exercise_context', safety } });
});

// In nutrition mode the exercise answers have a request of their own. In mode both, the same draft
// leads to no such request.
test.each([
  ['nutrition', ['PUT nutrition/profile', 'PUT nutrition/structured-exercise', 'POST nutrition/estimates']],
  ['both', ['PUT nutrition/profile', 'POST nutrition/estimates']],
] as const)('the last nutrition step saves the draft and requests an estimate in mode %s', async (mode, expected) => {
  const answered = { nutritionBasics: basics, structuredExercise: { trains: false } as const };
  const { controller, service, requests } = await openController(mode, at(mode, 'nutrition_preferences', answered));
  // Without a profile status, `initialize` falls back to the unfinished draft. With one, a
  // finished member would be treated as complete.
  service.fail({ path: '/api/v1/profile/status', answer: 'dropped', times: 1 });
  await controller.initialize();
  expect(await controller.saveNutritionProfile(preferences)).toMatchObject({ step: 'review', nutrition: preferences });
  // The first entry is the failed status request, so it is left out of the comparison.
  expect(requests.slice(1)).toEqual(expected);
});

test('nutrition answers without the exercise answers are rejected, and nothing is sent', async () => {
  // This draft is already at the last nutrition step, but isn't given any exercise answers.
  const { controller, service, requests } = await openController('nutrition', at('nutrition', 'nutrition_preferences'));
  service.fail({ path: '/api/v1/profile/status', answer: 'dropped', times: 1 });
  await controller.initialize();
  const refusal = 'Structured exercise is required before saving nutrition';
  await expect(controller.saveNutritionProfile(preferences)).rejects.toThrow(refusal);
  // The one request is the status request of the start. The check for missing answers must
  // therefore come before the first write.
  expect(requests).toHaveLength(1);
});

// The columns are the description, the mode the service has, the draft on the phone and the
// expected step. A null step means that the draft is kept unchanged.
test.each([
  ['continues at the step of its draft', 'both', at('both', 'nutrition_basics', { revision: 5 }), null],
  ['starts again if the service has another mode', 'both', at('training', 'review'), 'shared_profile'],
  ['ignores a draft that is already complete', 'both', at('both', 'complete'), 'shared_profile'],
  ['starts at the step of the profile status if there is no draft', 'nutrition', null, 'shared_profile'],
] as const)('an unfinished onboarding %s', async (_, mode, draft, step) => {
  const { controller, store, api } = await openController('newcomer', draft);
  // Sets the mode through the API and not through the controller, so the draft on the phone stays
  // as given.
  await api.selectProductMode(mode);
  const state = await controller.initialize();
  // A new state starts with revision 1, while the draft that is continued must keep its revision
  // 5.
  if (step) expect(state).toMatchObject({ mode, step, revision: 1 });
  else expect(state).toEqual(draft);
  // Whatever state the start chooses also replaces the stored draft.
  expect(store.stored).toEqual(state);
});

test("a finished member's state is complete and has the stored profile, whatever the draft says", async () => {
  const { controller, store } = await openController('both', at('both', 'shared_profile'));
  const state = await controller.initialize();
  expect(state).toMatchObject({ step: 'complete', revision: 2, shared: { display_name: people.both.name } });
  // Compares the field names, so fields of the service's profile that the form doesn't know must
  // not slip into the state.
  expect(Object.keys(state.shared!).sort()).toEqual(Object.keys(shared).sort());
  expect(store.stored).toEqual(state);
});

test.each([
  ['fails with a complete draft', at('training', 'complete'), false],
  ['continues with an unfinished draft', at('training', 'training_profile'), true],
  ['fails without a draft', null, false],
] as const)('an offline start %s', async (_, draft, helps) => {
  const { controller, service } = await openController('training', draft);
  // Without a path, the fault applies to every request.
  service.fail({ answer: 'dropped' });
  if (helps) expect(await controller.initialize()).toEqual(draft);
  else await expect(controller.initialize()).rejects.toThrow();
});

test('stored answers can be read, and are null for a newcomer', async () => {
  const reads = ({ api }: Awaited<ReturnType<typeof openController>>) =>
    Promise.all([
      api.getSharedProfile(),
      api.getSafetyDecision(),
      api.getStructuredExercise(),
      api.getNutritionProfile(),
    ]);
  expect(await reads(await openController('newcomer'))).toEqual([null, null, null, null]);
  const member = await openController('nutrition');
  // Each of the four reads is checked by one telling field, in the order of the calls above.
  expect(await reads(member)).toEqual([
    expect.objectContaining({ display_name: people.nutrition.name }),
    expect.objectContaining({ can_continue_onboarding: true }),
    expect.objectContaining({ trains: false }),
    expect.objectContaining({ dietary_pattern: 'omnivore' }),
  ]);
  // `evaluateSafetyProfile` is only a preview and changes nothing.
  const refused = await member.api.evaluateSafetyProfile({ ...safety, emergency_or_danger_symptoms: true });
  expect(refused.can_continue_onboarding).toBe(false);
  // The stored decision still allows the member to continue, although the preview of other answers
  // has just refused it.
  expect((await member.api.getSafetyDecision())?.can_continue_onboarding).toBe(true);
});

test('an unexpected 200 is rejected as profile status and as medical decision', async () => {
  const { api, service } = await openController('both');
  // A reply can have the status 200 and still come from something else, such as the login page of
  // a Wi-Fi network. The body has to be checked as well.
  service.fail({ answer: { status: 200, body: { login: 'Wi-Fi' } } });
  await expect(api.getProfileStatus()).rejects.toThrow('Invalid profile status response');
  await expect(api.saveSafetyProfile(safety)).rejects.toThrow('Invalid nutrition safety response');
});

test.each([{ status: 204 }, { status: 200, body: { result: 'ok' } }])(
  "writes whose response body isn't used accept %j",
  async (answer) => {
    const { api, requests, service } = await openController();
    service.fail({ answer });
    await api.saveSharedProfile(shared);
    await api.createProfile(training);
    await api.saveNutritionProfile(preferences);
    await api.saveStructuredExercise({ trains: false });
    await api.createNutritionEstimate();
    // Five writes give five requests, so an empty or unknown body neither fails a write nor
    // triggers another attempt.
    expect(requests).toHaveLength(5);
  },
);

test('the profile status determines the first step in each mode', () => {
  // Returns the first step for training, nutrition and both, in this order.
  const steps = (completion: string | null) =>
    (['training', 'nutrition', 'both'] as const).map((mode) => onboardingStateForRemoteStatus(mode, completion).step);
  expect(steps('product_mode_not_selected')).toEqual(['product_mode', 'product_mode', 'product_mode']);
  // The same status leads to different questions: nutrition mode asks for the exercise context
  // where the other two ask for the training profile.
  expect(steps('training_onboarding_incomplete')).toEqual(['training_profile', 'exercise_context', 'training_profile']);
  expect(steps('medical_review_information_incomplete')).toEqual([
    'shared_profile',
    'nutrition_safety',
    'nutrition_safety',
  ]);
  // Training mode has no nutrition steps, so this status sends it to the shared profile.
  expect(steps('nutrition_draft_ready')).toEqual(['shared_profile', 'nutrition_preferences', 'nutrition_preferences']);
  expect(steps('nutrition_pending_review')).toEqual(['complete', 'complete', 'complete']);
  // An unknown status starts at the shared profile, since the mode is already known.
  expect(steps(null)).toEqual(['shared_profile', 'shared_profile', 'shared_profile']);
});

test('progress counts completed stages, and questions up to their total', () => {
  expect(getOnboardingStageProgress('training', 'training_profile')).toEqual({ completed: 1, progress: 0.5, total: 2 });
  // Mode both asks for the training profile instead of the exercise context, so this step counts
  // as 0 of 5.
  expect(getOnboardingStageProgress('both', 'exercise_context')).toEqual({ completed: 0, progress: 0, total: 5 });
  expect(getOnboardingStageProgress('nutrition', 'review')).toEqual({ completed: 5, progress: 1, total: 5 });
  // Index 5 would be question 6, which is capped at the total of 3. A total of 0 is treated as 1,
  // which avoids a division by zero.
  expect(getQuestionProgress(5, 3)).toEqual({ current: 3, progress: 1, total: 3 });
  expect(getQuestionProgress(0, 0)).toEqual({ current: 1, progress: 1, total: 1 });
  // The index stops at the last question: 2 of 3 stays 2, 0 moves to 1, and with no questions it
  // stays 0.
  expect([nextQuestionIndex(2, 3), nextQuestionIndex(0, 3), nextQuestionIndex(0, 0)]).toEqual([2, 1, 0]);
});
