import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { type NativeOnboardingController } from './NativeOnboardingController';
import { type OnboardingState } from './onboardingState';
import { SecurePublicOnboardingDraftStore } from './SecurePublicOnboardingDraftStore';

let lastMove: Promise<unknown> = Promise.resolve();

/** Saves the public questionnaire's answers for the account that just signed in, so that no other account gets them. */
export function claimPublicAnswers(userId: string): Promise<void> {
  // One at a time, because the layout and the wizard inside it both call this.
  const move = lastMove.then(async () => {
    const onPhone = new SecurePublicOnboardingDraftStore();
    const given = await onPhone.load();
    if (given.status !== 'valid') return;
    const ofMember = new SecurePublicOnboardingDraftStore({ userId });
    // Only the same person's answers may complete a half-sent profile, so the birth dates must match.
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
 * Initializes the controller and sends the public questionnaire's answers, unless the account has answers of its own.
 * The phone deletes the questionnaire's answers afterwards, except after an error.
 */
export async function sendPublicAnswers(controller: NativeOnboardingController, userId: string) {
  const draft = new SecurePublicOnboardingDraftStore({ userId });
  const given = await draft.load();
  await controller.initialize();
  if (!controller.statusFailure) await controller.readStored();
  if (given.status !== 'valid') return { unsent: null };
  // After a `statusFailure`, the account's answers are unknown and could be overwritten.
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

/** Thrown if the service stops the onboarding because of the member's medical answers. */
export class SpecialistReviewRequiredError extends Error {
  constructor(readonly decision: NutritionSafetyRecord) {
    super('Nutrition onboarding requires a specialist review');
    this.name = 'SpecialistReviewRequiredError';
  }
}

type HandOver = { isBegun?: boolean; onBegun?: () => Promise<unknown> };

/**
 * Sends the public questionnaire's answers to an account that has none, or continues an interrupted transfer. Call
 * `readStored` first, because otherwise the account's answers could be overwritten.
 */
export async function hydratePublicOnboardingState(
  controller: NativeOnboardingController,
  given: OnboardingState,
  { isBegun = false, onBegun }: HandOver = {},
): Promise<OnboardingState> {
  let state = controller.getState();
  // Checks whether the account already has answers. The questions of `shared` always come first, so the other answers
  // needn't be checked.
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

/** Throws if the questionnaire isn't finished or lacks answers. */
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
