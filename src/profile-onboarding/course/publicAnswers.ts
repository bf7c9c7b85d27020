import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { type NativeOnboardingController } from './NativeOnboardingController';
import { type OnboardingState } from './onboardingState';
import { SecurePublicOnboardingDraftStore } from './SecurePublicOnboardingDraftStore';

let lastMove: Promise<unknown> = Promise.resolve();

/**
 * Gives the answers on the phone to the account that signed in with them; nobody else's takes them up after that. They
 * take the place of earlier ones that are still on their way to it.
 */
export function claimPublicAnswers(userId: string): Promise<void> {
  // One at a time: the page that opens and the wizard on it both ask for it.
  const move = lastMove.then(async () => {
    const onPhone = new SecurePublicOnboardingDraftStore();
    const given = await onPhone.load();
    if (given.status !== 'valid') return;
    const ofMember = new SecurePublicOnboardingDraftStore({ userId });
    // The account may have received a part of the earlier ones. The rest is not to come from somebody else.
    const earlier = await ofMember.load();
    const isSamePerson =
      earlier.status === 'valid' && earlier.state.shared?.birth_date === given.state.shared?.birth_date;
    await ofMember.save(given.state, { isBegun: isSamePerson && earlier.isBegun });
    await onPhone.clear();
  });
  lastMove = move.catch(() => undefined);
  return move;
}

/**
 * Reads where the account stands, and sends it what was answered before it. The answers stay until all have arrived, so
 * that the next start can go on; gives what is left of them, and why. Fails when the service can't be read.
 */
export async function sendPublicAnswers(controller: NativeOnboardingController, userId: string) {
  const draft = new SecurePublicOnboardingDraftStore({ userId });
  const given = await draft.load();
  await controller.initialize();
  if (!controller.statusFailure) await controller.readStored();
  if (given.status !== 'valid') return { unsent: null };
  // The draft alone doesn't tell what the account lacks.
  if (controller.statusFailure) throw controller.statusFailure;
  const onBegun = () => draft.save(given.state, { isBegun: true });
  try {
    await hydratePublicOnboardingState(controller, given.state, { isBegun: given.isBegun, onBegun });
  } catch (failure) {
    return { unsent: given.state, failure };
  }
  await draft.clear();
  return { unsent: null };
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
 * Answers the onboarding's questions with what was given before the account, if that holds no answers yet; or goes on,
 * where an earlier call was interrupted, with those that it lacks. The controller has just read what the service holds.
 */
export async function hydratePublicOnboardingState(
  controller: NativeOnboardingController,
  given: OnboardingState,
  { isBegun = false, onBegun }: HandOver = {},
): Promise<OnboardingState> {
  let state = controller.getState();
  // Every way begins with the personal answers.
  if (state.shared || state.step === 'complete') {
    if (!isBegun || state.mode !== given.mode) return state;
  } else {
    checkEnd(given);
    await onBegun?.();
    state = await controller.beginAnew(given.mode!);
  }
  if (state.step === 'product_mode') state = await controller.selectProductMode(given.mode!);

  for (;;) {
    const { shared, safety, training, structuredExercise, nutritionBasics, nutrition } = state;
    switch (state.step) {
      case 'shared_profile':
        state = await (shared
          ? controller.commit({ type: 'save_shared_profile', profile: shared })
          : controller.saveSharedProfile(given.shared!));
        break;
      case 'nutrition_safety': {
        const held = controller.safetyDecision;
        const decision = held ?? (await controller.saveNutritionSafety(given.safety!)).decision;
        if (controller.isBlocked) throw new SpecialistReviewRequiredError(decision);
        if (held) await controller.commit({ type: 'save_nutrition_safety', safety: safety ?? given.safety! });
        state = controller.getState();
        break;
      }
      case 'training_profile':
        state = await (training
          ? controller.commit({ type: 'save_training_profile', profile: training })
          : controller.saveTrainingProfile({ ...given.training!, ...shared }));
        break;
      case 'exercise_context':
        state = await controller.saveExerciseContext(structuredExercise ?? given.structuredExercise!);
        break;
      case 'nutrition_basics':
        state = await controller.saveNutritionBasics(nutritionBasics ?? given.nutritionBasics!);
        break;
      case 'nutrition_preferences':
        if (given.step !== 'review' || nutrition) return state;
        state = await controller.saveNutritionProfile(given.nutrition!);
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
