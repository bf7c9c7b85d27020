import { deleteSecret, writeSecret } from '@/platform/secureStore';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { basics, memoryDraft, safety, shared, stateAt, training } from '../testing/answers';
import { NativeOnboardingController } from './NativeOnboardingController';
import { createOnboardingApi } from './onboardingApi';
import { type OnboardingState } from './onboardingState';
import { claimPublicAnswers, hydratePublicOnboardingState } from './publicAnswers';
import { PUBLIC_ONBOARDING_DRAFT_KEY } from './publicDraftName';
import { SecurePublicOnboardingDraftStore } from './SecurePublicOnboardingDraftStore';

const given = {
  training: stateAt('training', 'review', { shared, training }),
  nutrition: stateAt('nutrition', 'nutrition_preferences', {
    shared,
    safety,
    structuredExercise: { trains: false },
    nutritionBasics: basics,
  }),
  both: stateAt('both', 'nutrition_preferences', { shared, safety, training, nutritionBasics: basics }),
};

async function signIn() {
  const service = createSampleService({ log: () => {} });
  const { request } = await signInWithApp(service.fetch, 'newcomer');
  const requests: string[] = [];
  let fault: { request: number; answer: 'dropped' | 'lost' } | null = null;
  const api = createOnboardingApi((options) => {
    if (fault?.request === requests.length) service.fail({ answer: fault.answer, times: 1 });
    requests.push(options.path.replace('/api/v1', ''));
    return request(options);
  });
  const draft = memoryDraft();
  /** The app's start: what it held in memory is gone. */
  async function openController() {
    const controller = new NativeOnboardingController(api, draft);
    await controller.initialize();
    requests.length = 0;
    fault = null;
    return controller;
  }
  const breakConnection = (request: number, answer: 'dropped' | 'lost' = 'dropped') => {
    fault = { request, answer };
  };
  const stored = async () => {
    const read = (path: string) => request({ path: `/api/v1/${path}` }).catch(() => null);
    const [profile, safetyAnswers] = await Promise.all([read('profile'), read('nutrition/safety')]);
    const { weight_measured_at, ...known } = (profile ?? {}) as Record<string, unknown>;
    return { status: await api.getProfileStatus(), shared: await read('profile/shared'), known, safetyAnswers };
  };
  return { requests, breakConnection, openController, stored };
}

test.each([
  ['training', 'complete', ['/profile/mode', '/profile/shared', '/profile']],
  ['nutrition', 'nutrition_preferences', ['/profile/mode', '/profile/shared', '/nutrition/safety']],
  ['both', 'nutrition_preferences', ['/profile/mode', '/profile/shared', '/nutrition/safety', '/profile']],
] as const)('answers for %s reach the account, whichever request fails on the way', async (mode, end, paths) => {
  const calm = await signIn();
  const controller = await calm.openController();
  expect(await hydratePublicOnboardingState(controller, given[mode])).toMatchObject({ step: end });
  expect(calm.requests).toEqual(paths);
  const { shared: storedShared, ...wanted } = await calm.stored();
  expect(storedShared).toMatchObject(shared);

  const faults = paths.flatMap((_, request) => (['dropped', 'lost'] as const).map((answer) => ({ request, answer })));
  for (const fault of faults) {
    const { breakConnection, openController, stored } = await signIn();
    const interrupted = await openController();
    breakConnection(fault.request, fault.answer);
    await expect(hydratePublicOnboardingState(interrupted, given[mode])).rejects.toThrow();
    const state = await hydratePublicOnboardingState(await openController(), given[mode], { sending: 'begun' });
    expect([fault, state.step]).toEqual([fault, end]);
    expect(await stored()).toMatchObject(wanted);
  }
});

test('a weight corrected in the meantime is not undone', async () => {
  const { breakConnection, openController, stored } = await signIn();
  const controller = await openController();
  breakConnection(2);
  await expect(hydratePublicOnboardingState(controller, given.both)).rejects.toThrow();
  await controller.goBack();
  await controller.saveSharedProfile({ ...shared, current_weight_kg: 61 });
  await hydratePublicOnboardingState(controller, given.both, { sending: 'begun' });
  expect((await stored()).known).toMatchObject({ current_weight_kg: 61, experience_level: 'beginner' });
});

test('an account keeps its own answers, takes up what it lacks, and loses no illness', async () => {
  const { requests, openController } = await signIn();
  const controller = await openController();
  await controller.selectProductMode('both');
  await controller.saveSharedProfile({ ...shared, current_weight_kg: 61 });
  await controller.saveNutritionSafety({ ...safety, breastfeeding: true });
  requests.length = 0;
  const answers = { ...given.both, safety: { ...safety, pregnant: true } };
  expect(await hydratePublicOnboardingState(controller, answers)).toMatchObject({
    step: 'nutrition_safety',
    shared: { current_weight_kg: 61 },
    safety: { breastfeeding: true, pregnant: true },
    training,
  });
  expect(requests).toEqual([]);
});

test('a chosen way without any answer is no progress', async () => {
  const { openController, stored } = await signIn();
  const controller = await openController();
  await controller.selectProductMode('training');
  await hydratePublicOnboardingState(controller, given.both);
  expect((await stored()).safetyAnswers).toMatchObject({ pregnant: false });
  expect(controller.getState()).toMatchObject({ mode: 'both', step: 'nutrition_preferences' });
});

test('a questionnaire answered anew takes the place of the one that got stuck', async () => {
  const { breakConnection, openController, stored } = await signIn();
  const controller = await openController();
  breakConnection(2);
  await expect(hydratePublicOnboardingState(controller, given.training)).rejects.toThrow();
  const lighter = { ...given.nutrition, shared: { ...shared, current_weight_kg: 60 } };
  const state = await hydratePublicOnboardingState(controller, lighter, { sending: 'anew' });
  expect(state).toMatchObject({ mode: 'nutrition', step: 'nutrition_preferences' });
  expect((await stored()).shared).toMatchObject({ current_weight_kg: 60 });
});

test.each([
  ['that stop before their end', { ...given.nutrition, step: 'nutrition_basics' }],
  ['for training that stop where nutrition would', { ...given.training, step: 'nutrition_preferences' }],
  ['without the personal ones', { ...given.both, shared: null }],
  ['without the training', { ...given.both, training: null }],
] as [string, OnboardingState][])('answers %s are not sent at all', async (_, state) => {
  const { requests, openController } = await signIn();
  const refusal = 'Public onboarding draft is incomplete';
  await expect(hydratePublicOnboardingState(await openController(), state)).rejects.toThrow(refusal);
  expect(requests).toEqual([]);
});

test('medical answers that the service refuses come back with its decision', async () => {
  const { openController } = await signIn();
  const controller = await openController();
  const answers = { ...given.nutrition, safety: { ...safety, emergency_or_danger_symptoms: true } };
  await expect(hydratePublicOnboardingState(controller, answers)).rejects.toMatchObject({
    message: 'Nutrition onboarding requires a specialist review',
    decision: { can_continue_onboarding: false },
  });
  expect(controller.getState()).toMatchObject({ step: 'nutrition_safety', shared });
});

test('answers belong to the account that signed in with them first', async () => {
  const onPhone = new SecurePublicOnboardingDraftStore();
  const [arash, sara] = ['arash', 'sara'].map((userId) => new SecurePublicOnboardingDraftStore({ userId }));
  await onPhone.save(given.both);
  await Promise.all([claimPublicAnswers('arash'), claimPublicAnswers('arash'), claimPublicAnswers('sara')]);
  expect(await arash!.load()).toMatchObject({ status: 'valid', state: given.both });
  expect([await onPhone.load(), await sara!.load()]).toEqual([{ status: 'missing' }, { status: 'missing' }]);

  await arash!.save(given.both, 'begun');
  await onPhone.save(given.training);
  await claimPublicAnswers('arash');
  expect(await arash!.load()).toMatchObject({ state: given.training, sending: 'anew' });
  await arash!.clear();
  await writeSecret(PUBLIC_ONBOARDING_DRAFT_KEY, '{');
  await claimPublicAnswers('arash');
  expect(await arash!.load()).toEqual({ status: 'missing' });
  await deleteSecret(PUBLIC_ONBOARDING_DRAFT_KEY);
});
