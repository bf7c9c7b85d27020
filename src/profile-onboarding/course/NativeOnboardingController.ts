import { type Answers, answersIn, holdsAnswers } from '@/core/profile/answer';
import { safetyAnswers } from '@/core/profile/nutritionAnswers';
import { profileAnswers, sharedAnswers } from '@/core/profile/profileAnswers';
import {
  type NutritionBasicsInput,
  type NutritionProfileInput,
  type ProductMode,
  type SharedProfileInput,
  type TrainingProfileInput,
} from '@/core/profile/profileRecords';
import {
  type NutritionSafetyInput,
  type NutritionSafetyRecord,
  type StructuredExerciseInput,
} from '@/core/profile/nutritionIntakeRecords';
import { ifSoon } from '@/shell/queries/ifSoon';
import { type OnboardingApi } from './onboardingApi';
import { type UnsentNutrition } from './unsentNutrition';
import {
  createInitialOnboardingState,
  getOnboardingSteps,
  type OnboardingEvent,
  type OnboardingState,
  type OnboardingStep,
  type Section,
  sectionOfStep,
  transitionOnboardingState,
} from './onboardingState';

type Stage = keyof typeof sectionOfStep;
type Sections = Pick<OnboardingState, Section>;
type Held = { sections: Sections; decision: NutritionSafetyRecord | null };

/**
 * These stages send their answers at once. The answers of `exercise_context` and `nutrition_basics` are sent with those
 * of `nutrition_preferences`.
 */
const sentAtOnce: OnboardingStep[] = ['shared_profile', 'nutrition_safety', 'training_profile'];

export type OnboardingDraftLoadResult =
  | { status: 'missing' }
  /** `savedAt` is 0 if the time is unknown. */
  | { status: 'incompatible' | 'stale'; savedAt: number }
  | { status: 'valid'; savedAt: number; state: OnboardingState };

export type OnboardingDraftStore = {
  load(): Promise<OnboardingDraftLoadResult>;
  save(state: OnboardingState): Promise<void>;
  clear(): Promise<void>;
};

export type NutritionSafetySaveResult = {
  /** The service doesn't let the member continue with these answers. */
  blocked: boolean;
  decision: NutritionSafetyRecord;
  state: OnboardingState;
};

/** The onboarding of a signed-in member. Call one method at a time; after an error, the same call can be repeated. */
export class NativeOnboardingController {
  private state = createInitialOnboardingState();
  /** The service's decision on the medical answers that it has stored. */
  safetyDecision: NutritionSafetyRecord | null = null;
  /** Set if `initialize` couldn't fetch the service's status and resumed the draft instead. */
  statusFailure: unknown = null;

  constructor(
    private readonly api: OnboardingApi,
    private readonly store: OnboardingDraftStore,
    private readonly unsent?: UnsentNutrition,
  ) {}

  getState(): OnboardingState {
    return this.state;
  }

  /** Whether the service stops the onboarding because of the member's stored medical answers. */
  get isBlocked(): boolean {
    return this.safetyDecision?.can_continue_onboarding === false;
  }

  /** Whether the service has medical answers that it doesn't return. The form then opens empty. */
  get hasUnknownAnswers(): boolean {
    return this.safetyDecision !== null && this.state.safety === null;
  }

  /** Resumes the draft, unless the service has another product mode or a finished onboarding. */
  async initialize(): Promise<OnboardingState> {
    this.statusFailure = null;
    const draft = await this.store.load();
    // A completed draft has no questions left to resume.
    const resumable = draft.status === 'valid' && draft.state.step !== 'complete' ? draft.state : null;
    let remote: OnboardingState;
    try {
      const { product_mode, completion_state } = await this.api.getProfileStatus();
      remote = onboardingStateForRemoteStatus(product_mode, completion_state);
    } catch (error) {
      if (!resumable) throw error;
      this.statusFailure = error;
      return (this.state = resumable);
    }
    if (resumable?.mode === remote.mode && remote.step !== 'complete') return (this.state = resumable);
    if (draft.status === 'valid' && draft.state.mode !== remote.mode) await this.store.clear();
    this.state = remote;
    return this.adopt(await this.withSharedProfile(remote));
  }

  /** Loads the answers that the service has stored. If those of an earlier stage are missing, returns to that stage. */
  async readStored(): Promise<OnboardingState> {
    const { mode, step, revision } = this.state;
    if (mode === null || step === 'complete') return this.state;
    const held = await this.readHeld(mode, this.state);
    const passed = getOnboardingSteps(mode).slice(0, getOnboardingSteps(mode).indexOf(step));
    const isAnswered = (asked: Stage) =>
      held.sections[sectionOfStep[asked]] || (asked === 'nutrition_safety' && held.decision?.can_continue_onboarding);
    const firstOpen = passed.find((asked) => asked in sectionOfStep && !isAnswered(asked as Stage));
    return this.takeUp({ ...this.state, step: firstOpen ?? step, revision: revision + 1 }, held);
  }

  /** Updates the stage's answers before it opens, because they may have changed on another phone. */
  async readStage(): Promise<void> {
    const { mode, step } = this.state;
    if (mode === null || !sentAtOnce.includes(step)) return;
    const held = await ifSoon(this.readHeld(mode, this.state));
    if (held) await this.takeUp(this.state, held).catch(() => undefined);
  }

  /**
   * Also loads the stored answers afterwards. Otherwise an empty medical form could be sent, which would lift a medical
   * block.
   */
  async selectProductMode(mode: ProductMode): Promise<OnboardingState> {
    await this.sendProductMode(mode);
    const state = transitionOnboardingState(this.state, { type: 'select_product_mode', mode });
    const known = { ...state, safety: this.state.safety };
    return this.state.mode ? this.takeUp(state, await this.readHeld(mode, known)) : this.adopt(state);
  }

  /** Starts at the first question, for an account without answers. */
  async beginAnew(mode: ProductMode): Promise<OnboardingState> {
    await this.sendProductMode(mode);
    return this.adopt(transitionOnboardingState(createInitialOnboardingState(), { type: 'select_product_mode', mode }));
  }

  async saveSharedProfile(profile: SharedProfileInput): Promise<OnboardingState> {
    await this.api.saveSharedProfile(profile);
    return this.commit({ type: 'save_shared_profile', profile });
  }

  async saveNutritionSafety(safety: NutritionSafetyInput): Promise<NutritionSafetySaveResult> {
    // An untouched form isn't sent, because it would replace the answers that the service has.
    const isUntouched = this.hasUnknownAnswers && isEmpty(safety);
    // A block may have been lifted meanwhile.
    if (isUntouched && this.isBlocked) this.safetyDecision = await this.api.getSafetyDecision();
    const held = this.safetyDecision;
    if (isUntouched && held) {
      if (this.isBlocked) return { blocked: true, decision: held, state: this.state };
      const next = transitionOnboardingState(this.state, { type: 'save_nutrition_safety', safety });
      return { blocked: false, decision: held, state: await this.adopt({ ...next, safety: null }) };
    }
    const decision = await this.api.saveSafetyProfile(safety);
    this.safetyDecision = decision;
    if (!decision.can_continue_onboarding) {
      // Keeps the answers in the form. Otherwise an empty medical form could be sent, which would lift the medical block.
      const state = await this.adopt({ ...this.state, safety, revision: this.state.revision + 1 });
      return { blocked: true, decision, state };
    }
    return { blocked: false, decision, state: await this.commit({ type: 'save_nutrition_safety', safety }) };
  }

  async saveTrainingProfile(profile: TrainingProfileInput): Promise<OnboardingState> {
    await this.api.createProfile(profile);
    return this.commit({ type: 'save_training_profile', profile });
  }

  /** Only stores the answers in the draft. The last nutrition stage sends them, together with the nutrition basics. */
  async saveExerciseContext(exercise: StructuredExerciseInput): Promise<OnboardingState> {
    return this.commit({ type: 'save_exercise_context', exercise });
  }

  async saveNutritionBasics(basics: NutritionBasicsInput): Promise<OnboardingState> {
    return this.commit({ type: 'save_nutrition_basics', basics });
  }

  async saveNutritionProfile(profile: NutritionProfileInput): Promise<OnboardingState> {
    const { mode, structuredExercise } = this.state;
    // In the mode "both", the service already knows the exercise from the training profile.
    const exercise = mode === 'nutrition' ? structuredExercise : null;
    if (mode === 'nutrition' && !exercise) {
      throw new Error('Structured exercise is required before saving nutrition');
    }
    await this.unsent?.keep(exercise);
    await this.api.saveNutritionProfile(profile);
    if (exercise) await this.api.saveStructuredExercise(exercise);
    await this.api.createNutritionEstimate();
    await this.unsent?.forget();
    return this.commit({ type: 'save_nutrition_profile', profile });
  }

  async complete(): Promise<OnboardingState> {
    const state = transitionOnboardingState(this.state, { type: 'complete' });
    await this.store.clear();
    return (this.state = state);
  }

  async goBack(): Promise<OnboardingState> {
    return this.commit({ type: 'back' });
  }

  /** Applies an event on the phone only, without a request. */
  commit(event: OnboardingEvent): Promise<OnboardingState> {
    return this.adopt(transitionOnboardingState(this.state, event));
  }

  private async sendProductMode(mode: ProductMode) {
    const { product_mode } = await this.api.selectProductMode(mode);
    if (product_mode !== mode) throw new Error('Backend returned a different product mode');
  }

  /** The answers that the service has stored for this mode, combined with those that are already `known`. */
  private async readHeld(mode: ProductMode, known: Sections): Promise<Held> {
    const [shared, training, decision, exercise, stored] = await Promise.all([
      this.api.getSharedProfile(),
      mode === 'nutrition' ? null : this.api.getProfile(),
      mode === 'training' ? null : this.api.getSafetyDecision(),
      // Prefers the answers on the phone, because the service receives these two sections only in the last stage.
      known.structuredExercise ?? (mode === 'nutrition' ? this.api.getStructuredExercise() : null),
      known.nutrition ?? (mode === 'training' ? null : this.api.getNutritionProfile()),
    ]);
    const nutrition = stored as NutritionProfileInput | null;
    const sections = {
      shared: only(sharedAnswers, shared) ?? known.shared,
      training: only(profileAnswers, training) ?? known.training,
      // The service may send the decision without the medical answers.
      safety: decision && holdsAnswers(safetyAnswers, decision) ? answersIn(safetyAnswers, decision) : known.safety,
      structuredExercise: exercise,
      nutritionBasics: known.nutritionBasics ?? nutrition,
      nutrition,
    };
    return { sections, decision };
  }

  private takeUp(state: OnboardingState, { sections, decision }: Held): Promise<OnboardingState> {
    this.safetyDecision = decision;
    return this.adopt({ ...state, ...sections });
  }

  private async adopt(state: OnboardingState): Promise<OnboardingState> {
    await this.store.save(state);
    return (this.state = state);
  }

  private async withSharedProfile(state: OnboardingState): Promise<OnboardingState> {
    const profile = state.mode && (await this.api.getSharedProfile());
    if (!profile) return state;
    return { ...state, shared: answersIn(sharedAnswers, profile), revision: state.revision + 1 };
  }
}

const isEmpty = (safety: NutritionSafetyInput) => !Object.values(safety).flat().some(Boolean);

const only = <Group extends Answers>(group: Group, record: object | null) => record && answersIn(group, record);

const stepByCompletionState = new Map<string | null, OnboardingStep>([
  ['training_onboarding_incomplete', 'training_profile'],
  ['medical_review_information_incomplete', 'nutrition_safety'],
  ['nutrition_onboarding_incomplete', 'nutrition_preferences'],
  ['nutrition_draft_ready', 'nutrition_preferences'],
  ['training_ready', 'complete'],
  ['nutrition_pending_review', 'complete'],
  ['nutrition_ready', 'complete'],
  ['both_ready', 'complete'],
]);

/** A state at the step that matches the service's profile status, without any answers. */
export function onboardingStateForRemoteStatus(
  productMode: ProductMode | null,
  completionState: string | null,
): OnboardingState {
  const pristine = createInitialOnboardingState();
  if (!productMode || completionState === 'product_mode_not_selected') return pristine;
  const asksForExercise = productMode === 'nutrition' && completionState === 'training_onboarding_incomplete';
  const step = asksForExercise ? 'exercise_context' : stepByCompletionState.get(completionState);
  const begun = transitionOnboardingState(pristine, { type: 'select_product_mode', mode: productMode });
  return step && getOnboardingSteps(productMode).includes(step) ? { ...begun, step } : begun;
}
