/*
 * Tests how a questionnaire answered before signing in reaches an account, using a sample service
 * instead of a real one. `signInWith` stores the answers on the phone and claims them for the
 * account, then `sendPublicAnswers` uploads them through a controller. The tests break chosen
 * requests, reopen the controller and compare what the service holds afterwards. Others let
 * another phone or a newer questionnaire step in between. Drafts lie in storage that outlives a
 * single test, so they are cleared after each one.
 */
import { deleteSecret, writeSecret } from '@/platform/secureStore';
import { type people } from '../../../sample-service/people';
import { createSampleService } from '../../../sample-service/sampleService';
import { signInWithApp } from '../../../sample-service/testing/signInWithApp';
import { basics, memoryDraft, safety, shared, stateAt, training } from '../testing/answers';
import { NativeOnboardingController } from './NativeOnboardingController';
import { createOnboardingApi } from './onboardingApi';
import { type OnboardingState } from './onboardingState';
import { claimPublicAnswers, hydratePublicOnboardingState, sendPublicAnswers } from './publicAnswers';
import { PUBLIC_ONBOARDING_DRAFT_KEY } from './publicDraftName';
import { SecurePublicOnboardingDraftStore } from './SecurePublicOnboardingDraftStore';

/**
 * One questionnaire for each mode, stopped where its answers end. Training reaches the review,
 * while the two modes with nutrition stop at the preferences and bring no answers for them.
 */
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

/**
 * Each call creates its own service, so accounts in different tests or rounds share nothing there.
 * The drafts on the phone, however, are shared.
 */
async function signIn(as: keyof typeof people = 'newcomer') {
  const service = createSampleService({ log: () => {} });
  const { request } = await signInWithApp(service.fetch, as);
  const requests: string[] = [];
  // `request` is an index into `requests`, counted from 0 since the controller was last opened.
  let fault: { request: number; answer: 'dropped' | 'lost' } | null = null;
  const api = createOnboardingApi((options) => {
    // Compared before the path is added, so the length of the list is the index of the request
    // about to be sent. The failure is set up for one time, so later requests get through.
    if (fault?.request === requests.length) service.fail({ answer: fault.answer, times: 1 });
    requests.push(options.path.replace('/api/v1', ''));
    return request(options);
  });
  const draft = memoryDraft();
  /** Simulates a restart of the app: a new controller loads the same draft. */
  async function openController() {
    const controller = new NativeOnboardingController(api, draft);
    await controller.initialize();
    // Loading sends requests of its own. Emptying the list afterwards makes index 0 the first
    // request of the upload.
    requests.length = 0;
    // A fault that was not reached must not hit the next controller.
    fault = null;
    return controller;
  }
  const breakConnection = (request: number, answer: 'dropped' | 'lost' = 'dropped') => {
    fault = { request, answer };
  };
  // Uses `request` directly, so these reads are not recorded and do not shift the index of a
  // planned fault. A failed read becomes null, which stands for an answer that the service does
  // not have.
  const read = (path: string) => request({ path: `/api/v1/${path}` }).catch(() => null);
  const stored = async () => {
    const [profile, safetyAnswers] = await Promise.all([read('profile'), read('nutrition/safety')]);
    // The measuring time is taken out so that two accounts filled at different moments can be
    // compared. Without a profile, `known` is an empty object.
    const { weight_measured_at, ...known } = (profile ?? {}) as Record<string, unknown>;
    // The status goes through `api` and is therefore recorded. Check `requests` before calling
    // `stored`.
    return { status: await api.getProfileStatus(), shared: await read('profile/shared'), known, safetyAnswers };
  };
  return { api, service, requests, breakConnection, openController, stored };
}

/**
 * The first store holds the answers before anybody has signed in, the second those claimed for the
 * account `member`.
 */
const onPhone = new SecurePublicOnboardingDraftStore();
const ofMember = new SecurePublicOnboardingDraftStore({ userId: 'member' });

/**
 * The claim moves the answers from the phone's general draft to the account's own, from which the
 * upload reads them.
 */
async function signInWith(answers: OnboardingState) {
  await onPhone.save(answers);
  await claimPublicAnswers('member');
}

// Without this, a draft left by one test would be uploaded in the next.
afterEach(() => ofMember.clear());

// `writes` lists the expected requests in order. For the nutrition modes it has none for the
// exercise context or the basics, although the questionnaire holds those answers.
test.each([
  ['training', 'complete', ['/profile/mode', '/profile/shared', '/profile']],
  ['nutrition', 'nutrition_preferences', ['/profile/mode', '/profile/shared', '/nutrition/safety']],
  ['both', 'nutrition_preferences', ['/profile/mode', '/profile/shared', '/nutrition/safety', '/profile']],
] as const)('answers in the mode %s reach the account, whichever request fails', async (mode, end, writes) => {
  // The status is read before anything is written.
  const paths = ['/profile/status', ...writes];
  const calm = await signIn();
  const controller = await calm.openController();
  await signInWith(given[mode]);
  await sendPublicAnswers(controller, 'member');
  expect(controller.getState().step).toBe(end);
  // Has to come before `stored`, which would add another request to the list.
  expect(calm.requests).toEqual(paths);
  // `wanted` is the result of the undisturbed run, and each interrupted run below must end with
  // the same.
  const { shared: storedShared, ...wanted } = await calm.stored();
  expect(storedShared).toMatchObject(shared);

  // Breaks each request once in either way. For training that makes 4 requests times 2 faults, so
  // 8 rounds, and for `both` 10.
  const faults = paths.flatMap((_, request) => (['dropped', 'lost'] as const).map((answer) => ({ request, answer })));
  for (const fault of faults) {
    const { breakConnection, openController, stored } = await signIn();
    await signInWith(given[mode]);
    const interrupted = await openController();
    breakConnection(fault.request, fault.answer);
    // Some faults reject and others just stop the upload, so the outcome of this call is not
    // checked.
    await sendPublicAnswers(interrupted, 'member').catch(() => undefined);
    // The draft has to survive any interruption, since the next attempt sends from it.
    expect(await ofMember.load()).toMatchObject({ status: 'valid' });
    const next = await openController();
    expect(await sendPublicAnswers(next, 'member')).toEqual({ unsent: null });
    // The fault is part of the comparison only so that a failure names the round it comes from.
    expect([fault, next.getState().step]).toEqual([fault, end]);
    expect(await stored()).toMatchObject(wanted);
  }
});

describe('resuming an upload that was interrupted at the medical answers', () => {
  // Request 3 is the one with the medical answers, after status, mode and personal answers at 0 to
  // 2. The mode and personal answers have therefore arrived, while the medical and training
  // answers have not.
  async function interrupt() {
    const account = await signIn();
    const controller = await account.openController();
    await signInWith(given.both);
    account.breakConnection(3);
    // Does not reject, although a request failed. The controller stays at the step whose answers
    // are still missing.
    await sendPublicAnswers(controller, 'member');
    expect(controller.getState().step).toBe('nutrition_safety');
    return { ...account, controller };
  }
  // Differs from the questionnaire's medical answers, so the tests can tell whose answers the
  // service holds.
  const ill = { ...safety, conditions: [{ code: 'kidney_disease', details: null }], pregnant: true };

  // The step back leads to the personal answers, where the weight becomes 61. Resuming must keep
  // that weight, even in the training profile it creates. The experience level shows that the
  // training answers were sent as well.
  test('does not undo a weight corrected in the meantime', async () => {
    const { controller, stored } = await interrupt();
    await controller.goBack();
    await controller.saveSharedProfile({ ...shared, current_weight_kg: 61 });
    await sendPublicAnswers(controller, 'member');
    expect((await stored()).known).toMatchObject({ current_weight_kg: 61, experience_level: 'beginner' });
  });

  // `theirs` is the session length saved on the other phone. If it is 45, that value stays; if it
  // is null, the 60 has to come from the questionnaire. In the blocking case no `minutes` are
  // given, so the comparison expects undefined: no training answers may have been sent.
  test.each([
    { said: 'medical answers', medical: ill, theirs: null, step: 'nutrition_preferences', minutes: 60 },
    { said: 'medical and training answers', medical: ill, theirs: 45, step: 'nutrition_preferences', minutes: 45 },
    {
      said: 'blocking medical answers',
      medical: { ...ill, emergency_or_danger_symptoms: true },
      theirs: null,
      step: 'nutrition_safety',
    },
  ])('sends only what is missing after another phone has saved $said', async ({ medical, theirs, step, minutes }) => {
    const { api, openController, stored } = await interrupt();
    const lighter = { ...shared, current_weight_kg: 61 };
    // These calls go straight to the service and pass by the controller, just as another phone
    // would.
    await api.saveSharedProfile(lighter);
    await api.saveSafetyProfile(medical);
    if (theirs) await api.createProfile({ ...training, ...lighter, session_duration_minutes: theirs });
    const controller = await openController();
    await sendPublicAnswers(controller, 'member');
    // The controller has to take over the medical answers from the service instead of keeping
    // those of the questionnaire.
    expect(controller.getState()).toMatchObject({ step, safety: medical });
    const held = await stored();
    expect(held).toMatchObject({ shared: lighter, safetyAnswers: medical });
    expect(held.known.session_duration_minutes).toBe(minutes);
  });

  // If it cannot be read what the service holds by now, the upload must stop with an error.
  // Sending anyway could overwrite the other phone's medical answers. The draft stays for another
  // attempt.
  test.each(['/api/v1/profile/status', '/api/v1/nutrition/safety'])('changes nothing if GET %s fails', async (path) => {
    const { api, controller, service, stored } = await interrupt();
    await api.saveSafetyProfile(ill);
    service.fail({ path, method: 'GET', answer: 'dropped', times: 1 });
    await expect(sendPublicAnswers(controller, 'member')).rejects.toThrow();
    expect((await stored()).safetyAnswers).toMatchObject(ill);
    expect(await ofMember.load()).toMatchObject({ status: 'valid' });
  });

  // The other mode wins over the questionnaire, so the medical answers that were still missing are
  // not sent.
  test('sends nothing more if another phone has chosen another mode', async () => {
    const { api, controller, stored } = await interrupt();
    await api.selectProductMode('training');
    expect(await sendPublicAnswers(controller, 'member')).toEqual({ unsent: null });
    expect(await stored()).toMatchObject({ status: { product_mode: 'training' }, safetyAnswers: null, known: {} });
  });

  // The second claim replaces the interrupted draft of the same mode. The upload goes on with the
  // medical answers of the newer one and then sends the training answers.
  test('continues with the answers of a newer questionnaire', async () => {
    const { openController, stored } = await interrupt();
    await signInWith({ ...given.both, safety: ill });
    expect(await sendPublicAnswers(await openController(), 'member')).toEqual({ unsent: null });
    expect(await stored()).toMatchObject({ safetyAnswers: ill, known: { experience_level: 'beginner' } });
  });

  // The account already has personal answers in another mode, so the newer questionnaire must not
  // change it. Both drafts are gone afterwards, so it is not tried again later.
  test('sends nothing more after a newer questionnaire for another mode', async () => {
    const { openController, stored } = await interrupt();
    const before = await stored();
    await signInWith({ ...given.nutrition, safety: ill });
    expect(await sendPublicAnswers(await openController(), 'member')).toEqual({ unsent: null });
    expect(await stored()).toEqual(before);
    expect([await onPhone.load(), await ofMember.load()]).toEqual([{ status: 'missing' }, { status: 'missing' }]);
  });
});

// Both are claimed before anything is sent, so the second takes the place of the first in the
// account's draft.
test('only the newer of two questionnaires is sent to the account', async () => {
  const { openController, stored } = await signIn();
  const ill = { ...safety, pregnant: true };
  await signInWith(given.both);
  await signInWith({ ...given.nutrition, safety: ill });
  await sendPublicAnswers(await openController(), 'member');
  expect(await stored()).toMatchObject({ status: { product_mode: 'nutrition' }, safetyAnswers: ill });
});

// Answers given in the account itself count more than a questionnaire, even if the onboarding is
// not finished. For the newcomer, a mode and personal answers are saved first to create that
// situation.
test.each([
  { who: 'a finished member', as: 'nutrition' },
  { who: 'a finished member in another mode', as: 'training' },
  { who: 'a member with personal answers', as: 'newcomer' },
] as const)('a questionnaire is deleted without being sent for $who', async ({ as }) => {
  const { api, openController, stored } = await signIn(as);
  if (as === 'newcomer') {
    await api.selectProductMode('nutrition');
    await api.saveSharedProfile({ ...shared, display_name: 'ترانه' });
  }
  const before = await stored();
  await signInWith({ ...given.nutrition, safety: { ...safety, pregnant: true } });
  expect(await sendPublicAnswers(await openController(), 'member')).toEqual({ unsent: null });
  // An exact comparison, so that not even the mode may have changed.
  expect(await stored()).toEqual(before);
  expect(await ofMember.load()).toEqual({ status: 'missing' });
});

// A mode alone is not an answer worth keeping: the questionnaire replaces `training` with its own
// mode and is sent in full.
test('a questionnaire is sent to an account that has only chosen a mode', async () => {
  const { api, openController, stored } = await signIn();
  await api.selectProductMode('training');
  await signInWith(given.nutrition);
  await sendPublicAnswers(await openController(), 'member');
  expect(await stored()).toMatchObject({ status: { product_mode: 'nutrition' }, shared, safetyAnswers: safety });
});

// Each state breaks one rule: its last step is too early, its step does not belong to its mode, or
// a section its mode needs is null. The cast lets the table hold them.
test.each([
  ['that end before the last step', { ...given.nutrition, step: 'nutrition_basics' }],
  ['for training that end at a nutrition step', { ...given.training, step: 'nutrition_preferences' }],
  ['without the personal answers', { ...given.both, shared: null }],
  ['without the training answers', { ...given.both, training: null }],
] as [string, OnboardingState][])('questionnaires %s are rejected before anything is sent', async (_, state) => {
  const { requests, openController } = await signIn();
  const refusal = 'Public onboarding draft is incomplete';
  await expect(hydratePublicOnboardingState(await openController(), state)).rejects.toThrow(refusal);
  // Opening the controller has emptied the list, so it shows that the refusal came before the
  // first request.
  expect(requests).toEqual([]);
});

// Calling `hydratePublicOnboardingState` directly rejects and hands over the decision, whereas
// `sendPublicAnswers` in the blocking case above resolves. The personal answers were sent before
// and remain.
test('medical answers that the service blocks are rejected with its decision', async () => {
  const { openController } = await signIn();
  const controller = await openController();
  const answers = { ...given.nutrition, safety: { ...safety, emergency_or_danger_symptoms: true } };
  await expect(hydratePublicOnboardingState(controller, answers)).rejects.toMatchObject({
    message: 'Nutrition onboarding requires a specialist review',
    decision: { can_continue_onboarding: false },
  });
  expect(controller.getState()).toMatchObject({ step: 'nutrition_safety', shared });
});

// The claims run at the same time, two of them for the same account. The repeated claim must not
// lose the draft, and the other account must not get a copy.
test('answers on the phone go only to the first account that signs in', async () => {
  const [arash, sara] = ['arash', 'sara'].map((userId) => new SecurePublicOnboardingDraftStore({ userId }));
  await onPhone.save(given.both);
  await Promise.all([claimPublicAnswers('arash'), claimPublicAnswers('arash'), claimPublicAnswers('sara')]);
  expect(await arash!.load()).toMatchObject({ status: 'valid', state: given.both });
  expect([await onPhone.load(), await sara!.load()]).toEqual([{ status: 'missing' }, { status: 'missing' }]);

  // Emptied first, so that a draft found below could only come from the second claim.
  await arash!.clear();
  // Text that cannot be parsed gives the account no draft, and the claim does not throw.
  await writeSecret(PUBLIC_ONBOARDING_DRAFT_KEY, '{');
  await claimPublicAnswers('arash');
  expect(await arash!.load()).toEqual({ status: 'missing' });
  // Removes the broken text so that it is not left for another test.
  await deleteSecret(PUBLIC_ONBOARDING_DRAFT_KEY);
});
