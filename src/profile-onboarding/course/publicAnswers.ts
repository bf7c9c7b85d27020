import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { answersTogether } from './answeredAnew';
import { type NativeOnboardingController } from './NativeOnboardingController';
import { type OnboardingState, type Section } from './onboardingState';
import { SecurePublicOnboardingDraftStore } from './SecurePublicOnboardingDraftStore';

let lastMove: Promise<unknown> = Promise.resolve();

/** Gives the answers on the phone to the account that signed in with them; nobody else's takes them up after that. */
export function claimPublicAnswers(userId: string): Promise<void> {
  // One at a time: the page that opens and the wizard on it both ask for it.
  const move = lastMove.then(async () => {
    const onPhone = new SecurePublicOnboardingDraftStore();
    const given = await onPhone.load();
    if (given.status !== 'valid') return;
    const ofAccount = new SecurePublicOnboardingDraftStore({ userId });
    const earlier = await ofAccount.load();
    await ofAccount.save(earlier.status === 'valid' ? answersTogether(earlier.state, given.state) : given.state);
    await onPhone.clear();
  });
  lastMove = move.catch(() => undefined);
  return move;
}

/** Whether a finished member's answers to a later questionnaire have begun to arrive. */
export async function isAnsweredAnew(userId: string): Promise<boolean> {
  const { sending } = await new SecurePublicOnboardingDraftStore({ userId }).load();
  return sending === 'anew';
}

/**
 * Sends the account what was answered before it. The answers stay until all have arrived, so that the next start can go
 * on; gives what is left of them, and why.
 */
export async function sendPublicAnswers(controller: NativeOnboardingController, userId: string) {
  const draft = new SecurePublicOnboardingDraftStore({ userId });
  const given = await draft.load();
  if (given.status !== 'valid') {
    await controller.readStored();
    return { unsent: null };
  }
  const isBegun = given.sending !== undefined;
  const known = controller.getState();
  const held = isBegun || !known.mode ? known : await controller.readAnswered([known.mode, given.state.mode]);
  const answers = isBegun ? given.state : answersTogether(held, given.state);
  // The service may take up the new way without our hearing of it.
  if (!isBegun) await draft.save(answers);
  // From now on the account's answers are these, and are gone on with.
  const onBegun = () => draft.save(answers, held.step === 'complete' ? 'anew' : 'begun');
  try {
    await hydratePublicOnboardingState(controller, answers, { isBegun, onBegun });
    await draft.clear();
    return { unsent: null };
  } catch (failure) {
    return { unsent: answers, failure };
  }
}

/** The service doesn't let the member go on with the medical answers that were given before the account. */
export class SpecialistReviewRequiredError extends Error {
  constructor(readonly decision: NutritionSafetyRecord) {
    super('Nutrition onboarding requires a specialist review');
    this.name = 'SpecialistReviewRequiredError';
  }
}

type HandOver = { isBegun?: boolean; onBegun?: () => Promise<unknown> };

/**
 * Answers the onboarding's questions, from the first on, with what was given before the account; or goes on where an
 * earlier call was interrupted.
 */
export async function hydratePublicOnboardingState(
  controller: NativeOnboardingController,
  given: OnboardingState,
  { isBegun = false, onBegun }: HandOver = {},
): Promise<OnboardingState> {
  let state = controller.getState();
  // Somebody who was interrupted here has come to the end on another phone.
  if (isBegun && state.step === 'complete') return state;
  if (!isBegun || state.mode !== given.mode || state.step === 'product_mode') {
    checkEnd(given);
    state = await controller.beginAnew(given.mode!);
    await onBegun?.();
  }

  // What the member has corrected since is in the onboarding's own state.
  const answer = <Name extends Section>(name: Name) => {
    const section = state[name] ?? given[name];
    if (!section) throw incomplete();
    return section as NonNullable<OnboardingState[Name]>;
  };
  for (;;) {
    switch (state.step) {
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
      default:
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
