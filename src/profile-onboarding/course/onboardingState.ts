/*
 * Defines the onboarding as a state machine without side effects: a state and an event give a new
 * state or an `OnboardingTransitionError`. The mode picks a list of steps, and the position in
 * that list decides where saving and going back lead. Each save event belongs to one step and
 * fills one section of the state. States are checked before each transition and when they are
 * written to or read from text, so an incompatible one is refused rather than carried on.
 */
import { isRecord } from '@/core/isRecord';
import {
  type NutritionBasicsInput,
  type NutritionProfileInput,
  type ProductMode,
  type SharedProfileInput,
  type TrainingProfileInput,
} from '@/core/profile/profileRecords';
import { type NutritionSafetyInput, type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';

/**
 * Compared strictly with the stored value. After a change of this number, drafts stored with the
 * old one read as null.
 */
export const ONBOARDING_STATE_VERSION = 1;
/** How long an unfinished onboarding can be resumed. */
export const ONBOARDING_DRAFT_MAX_AGE_MILLISECONDS = 30 * 24 * 60 * 60 * 1000;

/**
 * The order is the path through the onboarding, since forward and back move by one entry. `both`
 * asks for the training profile where `nutrition` asks for the exercise context. All lists begin
 * with the same two steps and end with `review` and `complete`.
 */
const steps = {
  training: ['product_mode', 'shared_profile', 'training_profile', 'review', 'complete'],
  nutrition: [
    'product_mode',
    'shared_profile',
    'nutrition_safety',
    'exercise_context',
    'nutrition_basics',
    'nutrition_preferences',
    'review',
    'complete',
  ],
  both: [
    'product_mode',
    'shared_profile',
    'nutrition_safety',
    'training_profile',
    'nutrition_basics',
    'nutrition_preferences',
    'review',
    'complete',
  ],
} as const;

/** The field of `OnboardingState` that holds the answers of each stage. */
export const sectionOfStep = {
  shared_profile: 'shared',
  nutrition_safety: 'safety',
  training_profile: 'training',
  exercise_context: 'structuredExercise',
  nutrition_basics: 'nutritionBasics',
  nutrition_preferences: 'nutrition',
} as const;

export type Section = (typeof sectionOfStep)[keyof typeof sectionOfStep];

export type OnboardingStep = (typeof steps)[ProductMode][number];

/** Stored on the phone in this form, so the field names must not change. */
export type OnboardingState = {
  schema_version: typeof ONBOARDING_STATE_VERSION;
  /**
   * Null is valid only at `product_mode` and with all sections null.
   */
  mode: ProductMode | null;
  step: OnboardingStep;
  /** Counts the changes since the last reset. */
  revision: number;
  /**
   * A section is null until its answers are saved. Going back keeps it, and a valid state may even
   * hold a section that its mode does not use.
   */
  shared: SharedProfileInput | null;
  training: TrainingProfileInput | null;
  safety: NutritionSafetyInput | null;
  structuredExercise: StructuredExerciseInput | null;
  nutritionBasics: NutritionBasicsInput | null;
  nutrition: NutritionProfileInput | null;
};

export type OnboardingEvent =
  | { type: 'reset' | 'complete' | 'back' }
  | { type: 'select_product_mode'; mode: ProductMode }
  | { type: 'save_shared_profile'; profile: SharedProfileInput }
  | { type: 'save_nutrition_safety'; safety: NutritionSafetyInput }
  | { type: 'save_training_profile'; profile: TrainingProfileInput }
  | { type: 'save_exercise_context'; exercise: StructuredExerciseInput }
  | { type: 'save_nutrition_basics'; basics: NutritionBasicsInput }
  | { type: 'save_nutrition_profile'; profile: NutritionProfileInput };

type TransitionErrorCode = 'invalid_state' | 'invalid_mode' | 'invalid_step' | 'no_previous_step';

/**
 * `code` lets a caller tell the reasons apart without comparing messages.
 */
export class OnboardingTransitionError extends Error {
  constructor(
    readonly code: TransitionErrorCode,
    message: string,
  ) {
    super(message);
    this.name = 'OnboardingTransitionError';
  }
}

/**
 * Besides clearing the answers, its keys are the list of sections that `isOnboardingState` checks.
 * A new section has to be added here too, or it is neither checked, cleared nor stored.
 */
const noAnswers = {
  shared: null,
  training: null,
  safety: null,
  structuredExercise: null,
  nutritionBasics: null,
  nutrition: null,
};

export const createInitialOnboardingState = (): OnboardingState => ({
  schema_version: ONBOARDING_STATE_VERSION,
  mode: null,
  step: 'product_mode',
  revision: 0,
  ...noAnswers,
});

/**
 * Looks at own properties only, so inherited names such as `toString` do not pass as modes.
 */
const isProductMode = (mode: unknown): mode is ProductMode => typeof mode === 'string' && Object.hasOwn(steps, mode);

/**
 * Without a known mode this gives the steps of `both`, so callers that must tell null apart have
 * to check it themselves.
 */
export const getOnboardingSteps = (mode: unknown): readonly OnboardingStep[] =>
  steps[isProductMode(mode) ? mode : 'both'];

export function isOnboardingState(value: unknown): value is OnboardingState {
  if (!isRecord(value)) return false;
  const { schema_version, mode, step, revision } = value;
  // `Number.isInteger` refuses fractions, text and missing values, so 1.5 fails just as -1 does.
  if (schema_version !== ONBOARDING_STATE_VERSION || !Number.isInteger(revision) || Number(revision) < 0) return false;
  // A missing section gives undefined here, which is neither null nor a record, so the state is
  // refused.
  const sections = Object.keys(noAnswers).map((section) => value[section]);
  if (mode === null) return step === 'product_mode' && sections.every((section) => section === null);
  // The mode is checked first, because an unknown one has no list to search.
  const hasStep = isProductMode(mode) && (steps[mode] as readonly unknown[]).includes(step);
  return hasStep && sections.every((section) => section === null || isRecord(section));
}

/** The answers that an event saves, with their step. Null if it saves none. */
function savedAnswers(event: OnboardingEvent): [OnboardingStep, Partial<OnboardingState>] | null {
  // The step named here must be the one whose section is filled, in line with `sectionOfStep`.
  // Events without answers fall through to null and are handled by the caller.
  switch (event.type) {
    case 'save_shared_profile':
      return ['shared_profile', { shared: event.profile }];
    case 'save_nutrition_safety':
      return ['nutrition_safety', { safety: event.safety }];
    case 'save_training_profile':
      return ['training_profile', { training: event.profile }];
    case 'save_exercise_context':
      return ['exercise_context', { structuredExercise: event.exercise }];
    case 'save_nutrition_basics':
      return ['nutrition_basics', { nutritionBasics: event.basics }];
    case 'save_nutrition_profile':
      return ['nutrition_preferences', { nutrition: event.profile }];
    default:
      return null;
  }
}

/**
 * Checks the state, then treats the events in turn: reset, choice of the mode, completion, answers
 * and finally the step back. The given state is not altered, so after an error the caller still
 * has a usable one.
 */
export function transitionOnboardingState(state: OnboardingState, event: OnboardingEvent): OnboardingState {
  checkState(state);
  if (event.type === 'reset') return createInitialOnboardingState();

  // The revision comes last, so no change can override it. A reset does not pass through here and
  // starts again at 0.
  const changed = (change: Partial<OnboardingState>) => ({ ...state, ...change, revision: state.revision + 1 });
  // Does not guard the ends of the list. The callers do: answers and completion have a next step,
  // and the step back is refused at both ends.
  const next = (direction: 1 | -1) => {
    const ofMode = getOnboardingSteps(state.mode);
    return { step: ofMode[ofMode.indexOf(state.step) + direction] };
  };
  const checkStep = (step: OnboardingStep) => {
    if (state.step === step) return;
    throw new OnboardingTransitionError('invalid_step', 'Onboarding event is not valid for the current step');
  };

  if (event.type === 'select_product_mode') {
    checkStep('product_mode');
    // Clears the answers even if the same mode is chosen again. `noAnswers` holds neither mode nor
    // step, so those come from the event and this line.
    return changed({ ...noAnswers, mode: event.mode, step: 'shared_profile' });
  }
  if (event.type === 'complete') {
    checkStep('review');
    return changed(next(1));
  }
  const saved = savedAnswers(event);
  if (saved) {
    const [step, answers] = saved;
    // The mode is checked before the step, so an event that the mode does not have at all gives
    // `invalid_mode` rather than `invalid_step`.
    checkMode(state.mode, step);
    checkStep(step);
    // For example, saving the shared profile in the mode `training` fills `shared` and moves to
    // `training_profile`.
    return changed({ ...answers, ...next(1) });
  }
  // Only `back` gets this far. `complete` is refused too, although the list has a step before it,
  // so a finished onboarding stays finished.
  if (state.step === 'product_mode' || state.step === 'complete') {
    throw new OnboardingTransitionError('no_previous_step', 'Onboarding step has no previous step');
  }
  return changed(next(-1));
}

function checkState(state: OnboardingState) {
  if (isOnboardingState(state)) return;
  throw new OnboardingTransitionError('invalid_state', 'Onboarding state is not compatible');
}

function checkMode(mode: ProductMode | null, step: OnboardingStep) {
  // Has to come first, because `getOnboardingSteps` would treat null like `both` and accept its
  // steps.
  if (mode === null) {
    throw new OnboardingTransitionError('invalid_mode', 'Select a product mode before continuing');
  }
  if (!getOnboardingSteps(mode).includes(step)) {
    throw new OnboardingTransitionError('invalid_mode', 'Onboarding event is not valid for the selected product mode');
  }
}

/**
 * Runs the real transition and discards the result, so the answer cannot differ from what the
 * transition does. An invalid state gives false as well.
 */
export function canTransitionOnboardingState(state: OnboardingState, event: OnboardingEvent): boolean {
  try {
    transitionOnboardingState(state, event);
    return true;
  } catch {
    return false;
  }
}

export function serializeOnboardingState(state: OnboardingState): string {
  checkState(state);
  // Takes the field names from a new state, so extra properties on the given object are not
  // stored.
  const fields = Object.keys(createInitialOnboardingState()) as (keyof OnboardingState)[];
  return JSON.stringify(Object.fromEntries(fields.map((field) => [field, state[field]])));
}

/** Null if the text is no valid state of this version. */
export function deserializeOnboardingState(text: string): OnboardingState | null {
  try {
    const state: unknown = JSON.parse(text);
    // Parsed text can be anything, even a number or a list, so it counts as a state only after the
    // check.
    return isOnboardingState(state) ? state : null;
  } catch {
    return null;
  }
}
