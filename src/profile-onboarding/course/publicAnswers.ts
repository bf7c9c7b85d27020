import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { type NativeOnboardingController } from './NativeOnboardingController';
import { type OnboardingState, type Section, sectionOfStep } from './onboardingState';
import { SecurePublicOnboardingDraftStore, type Sending } from './SecurePublicOnboardingDraftStore';

let lastMove: Promise<unknown> = Promise.resolve();

/** Gives the answers on the phone to the account that signed in with them; nobody else's takes them up after that. */
export function claimPublicAnswers(userId: string): Promise<void> {
  // One at a time: the page that opens and the wizard on it both ask for it.
  const move = lastMove.then(async () => {
    const onPhone = new SecurePublicOnboardingDraftStore();
    const given = await onPhone.load();
    if (given.status !== 'valid') return;
    const ofAccount = new SecurePublicOnboardingDraftStore({ userId });
    const { sending } = await ofAccount.load();
    await ofAccount.save(given.state, sending && 'anew');
    await onPhone.clear();
  });
  lastMove = move.catch(() => undefined);
  return move;
}

/**
 * Sends the account what was answered before it. The answers stay until all have arrived, so that the next start can go
 * on; gives what is left of them, and why.
 */
export async function sendPublicAnswers(controller: NativeOnboardingController, userId: string) {
  const draft = new SecurePublicOnboardingDraftStore({ userId });
  const given = await draft.load();
  // From now on the account's answers are these, and are gone on with.
  const onBegun = async (state: OnboardingState) => draft.save(state, 'begun');
  if (given.status !== 'valid' || !given.sending) await controller.readStored();
  if (given.status !== 'valid') return { unsent: null };
  try {
    await hydratePublicOnboardingState(controller, given.state, { sending: given.sending, onBegun });
    await draft.clear();
    return { unsent: null };
  } catch (failure) {
    return { unsent: given.state, failure };
  }
}

/** The service doesn't let the member go on with the medical answers that were given before the account. */
export class SpecialistReviewRequiredError extends Error {
  constructor(readonly decision: NutritionSafetyRecord) {
    super('Nutrition onboarding requires a specialist review');
    this.name = 'SpecialistReviewRequiredError';
  }
}

type HandOver = { sending?: Sending; onBegun?: (given: OnboardingState) => Promise<unknown> };

const sections = Object.values(sectionOfStep);

/**
 * Answers the onboarding's questions with what was given before the account. An account that holds answers of its own
 * keeps them, and takes up what it lacks. `sending` says that its answers come from a questionnaire: then this goes on
 * where an earlier call was interrupted, or begins anew with answers that were given since.
 */
export async function hydratePublicOnboardingState(
  controller: NativeOnboardingController,
  given: OnboardingState,
  { sending, onBegun }: HandOver = {},
): Promise<OnboardingState> {
  let state = controller.getState();
  if (state.step === 'complete') return state;
  if (!sending && sections.some((section) => state[section])) return controller.fillIn(given);
  checkEnd(given);
  while (state.step !== 'product_mode' && (sending !== 'begun' || state.mode !== given.mode)) {
    state = await controller.goBack();
  }

  // What the member has corrected since is in the onboarding's own state.
  const answer = <Name extends Section>(name: Name) => {
    const section = state[name] ?? given[name];
    if (!section) throw incomplete();
    return section as NonNullable<OnboardingState[Name]>;
  };
  for (;;) {
    switch (state.step) {
      case 'product_mode':
        state = await controller.selectProductMode(given.mode!);
        await onBegun?.(given);
        break;
      case 'shared_profile':
        state = await controller.saveSharedProfile(answer('shared'));
        break;
      case 'nutrition_safety': {
        const { blocked, decision, state: next } = await controller.saveNutritionSafety(answer('safety'));
        if (blocked) throw new SpecialistReviewRequiredError(decision);
        state = next;
        break;
      }
      case 'training_profile':
        state = await controller.saveTrainingProfile({ ...answer('training'), ...answer('shared') });
        break;
      case 'exercise_context':
        state = await controller.saveExerciseContext(answer('structuredExercise'));
        break;
      case 'nutrition_basics':
        state = await controller.saveNutritionBasics(answer('nutritionBasics'));
        break;
      case 'nutrition_preferences':
        if (given.step !== 'review') return state;
        state = await controller.saveNutritionProfile(answer('nutrition'));
        break;
      case 'review':
        return given.step === 'review' ? controller.complete() : state;
      case 'complete':
        return state;
    }
  }
}

const incomplete = () => new Error('Public onboarding draft is incomplete');

/** Nothing is sent of answers that end too early. */
function checkEnd({
  mode,
  step,
  shared,
  training,
  safety,
  structuredExercise,
  nutritionBasics,
  nutrition,
}: OnboardingState) {
  const isAtEnd = step === 'review' || (step === 'nutrition_preferences' && mode !== 'training');
  if (!mode || !isAtEnd || !shared) throw incomplete();
  const needed = {
    training: [training],
    nutrition: [safety, structuredExercise, nutritionBasics],
    both: [safety, training, nutritionBasics],
  }[mode];
  const isAnswered = needed.every(Boolean) && (mode === 'training' || step !== 'review' || nutrition);
  if (!isAnswered) throw incomplete();
}
