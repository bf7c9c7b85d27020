import { deleteSecret, writeSecret } from '@/platform/secureStore';
import { type people } from '../../../sample-service/people';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { basics, memoryDraft, safety, shared, stateAt, training } from '../testing/answers';
import { NativeOnboardingController } from './NativeOnboardingController';
import { createOnboardingApi } from './onboardingApi';
import { type OnboardingState } from './onboardingState';
import { claimPublicAnswers, hydratePublicOnboardingState, isAnsweredAnew, sendPublicAnswers } from './publicAnswers';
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

async function signIn(as: keyof typeof people = 'newcomer') {
  const service = createSampleService({ log: () => {} });
  const { request } = await signInWithApp(service.fetch, as);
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
    await controller.initialize({ answersAnew: await isAnsweredAnew(as) });
    requests.length = 0;
    fault = null;
    return controller;
  }
  const breakConnection = (request: number, answer: 'dropped' | 'lost' = 'dropped') => {
    fault = { request, answer };
  };
  const read = (path: string) => request({ path: `/api/v1/${path}` }).catch(() => null);
  const stored = async () => {
    const [profile, safetyAnswers] = await Promise.all([read('profile'), read('nutrition/safety')]);
    const { weight_measured_at, ...known } = (profile ?? {}) as Record<string, unknown>;
    return { status: await api.getProfileStatus(), shared: await read('profile/shared'), known, safetyAnswers };
  };
  return { requests, breakConnection, openController, stored, read };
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
    const state = await hydratePublicOnboardingState(await openController(), given[mode], { isBegun: true });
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
  await hydratePublicOnboardingState(controller, given.both, { isBegun: true });
  expect((await stored()).known).toMatchObject({ current_weight_kg: 61, experience_level: 'beginner' });
});

describe('a questionnaire answered by somebody who has an account already', () => {
  const illness = (code: string) => ({ code, details: null });
  const lighter = { ...shared, current_weight_kg: 60 };
  const anew = {
    ...given,
    nutrition: { ...given.nutrition, shared: lighter, safety: { ...safety, pregnant: true } },
    training: {
      ...given.training,
      shared: lighter,
      training: { ...training, ...lighter, session_duration_minutes: 45 },
    },
  };
  const ofAccount = (userId: string) => new SecurePublicOnboardingDraftStore({ userId });

  test.each([
    {
      who: 'a finished member',
      as: 'nutrition',
      answers: anew.nutrition,
      step: 'complete',
      mode: 'nutrition',
      holds: {
        'profile/shared': { current_weight_kg: 60 },
        'nutrition/safety': { pregnant: true, conditions: [illness('lipid_disorder')] },
        'nutrition/profile': { daily_activity_level: 'moderate', budget_style: 'flexible', meals_per_day: 3 },
      },
    },
    {
      who: 'a finished member who comes for something else too',
      as: 'training',
      answers: anew.nutrition,
      step: 'nutrition_preferences',
      mode: 'both',
      holds: { profile: { current_weight_kg: 60, hip_circumference_cm: 99 }, 'nutrition/safety': { pregnant: true } },
    },
    {
      who: 'a finished member with both',
      as: 'both',
      answers: anew.training,
      step: 'complete',
      mode: 'both',
      holds: { profile: { current_weight_kg: 60, session_duration_minutes: 45 } },
    },
  ] as const)('$who loses nothing, whichever request fails on the way', async ({ as, answers, step, mode, holds }) => {
    let end = Infinity;
    for (let request = -1; request < end; request += 1) {
      const { breakConnection, openController, read, requests } = await signIn(as);
      await ofAccount(as).save(answers);
      const controller = await openController();
      if (request >= 0) breakConnection(request, request % 2 ? 'lost' : 'dropped');
      const first = await sendPublicAnswers(controller, as).catch((failure) => ({ unsent: answers, failure }));
      if (request < 0) end = requests.length;
      expect([request, first.unsent === null]).toEqual([request, request < 0]);
      const last = first.unsent ? await openController() : controller;
      if (first.unsent) expect(await sendPublicAnswers(last, as)).toEqual({ unsent: null });
      expect([request, last.getState()]).toMatchObject([request, { step, mode }]);
      for (const [path, answer] of Object.entries(holds)) expect(await read(path)).toMatchObject(answer);
      expect(await ofAccount(as).load()).toEqual({ status: 'missing' });
    }
  });

  test('replaces what an unfinished account has heard before, but for what it leaves open', async () => {
    const { openController, stored } = await signIn();
    const controller = await openController();
    await controller.selectProductMode('both');
    await controller.saveSharedProfile({ ...shared, current_weight_kg: 61 });
    await controller.saveNutritionSafety({ ...safety, breastfeeding: true, other_relevant_condition: 'آسم' });
    await ofAccount('newcomer').save(anew.nutrition);
    await sendPublicAnswers(controller, 'newcomer');
    expect(controller.getState()).toMatchObject({ mode: 'nutrition', step: 'nutrition_preferences' });
    expect(await stored()).toMatchObject({
      shared: { current_weight_kg: 60 },
      safetyAnswers: { breastfeeding: true, pregnant: true, other_relevant_condition: 'آسم' },
    });
  });

  test('takes the place of one that got stuck on its way', async () => {
    const { breakConnection, openController, stored } = await signIn();
    const onPhone = new SecurePublicOnboardingDraftStore();
    await onPhone.save(given.both);
    await claimPublicAnswers('newcomer');
    const controller = await openController();
    breakConnection(2);
    expect(await sendPublicAnswers(controller, 'newcomer')).toMatchObject({ unsent: { shared } });
    await onPhone.save(anew.nutrition);
    await claimPublicAnswers('newcomer');
    expect(await sendPublicAnswers(await openController(), 'newcomer')).toEqual({ unsent: null });
    expect((await stored()).shared).toMatchObject({ current_weight_kg: 60 });
  });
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
  const both = await arash!.load();
  expect(both).toMatchObject({ state: { mode: 'training', step: 'review', training, nutritionBasics: basics } });
  expect(both).not.toHaveProperty('sending');
  await arash!.clear();
  await writeSecret(PUBLIC_ONBOARDING_DRAFT_KEY, '{');
  await claimPublicAnswers('arash');
  expect(await arash!.load()).toEqual({ status: 'missing' });
  await deleteSecret(PUBLIC_ONBOARDING_DRAFT_KEY);
});
