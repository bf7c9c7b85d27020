/*
 * Drives the public questionnaire as a state machine whose state is also a draft on the phone. On
 * mount the stored draft is loaded and moved to a step that has a page. After that, every answer
 * and every step back goes through `change`, which runs one at a time, saves the next state and
 * then shows it. Failures become a `message`, and the shown state stays where it was.
 */
import { useEffect, useRef, useState } from 'react';
import { type ProductMode } from '@/core/profile/profileRecords';
import {
  createInitialOnboardingState,
  type OnboardingEvent,
  type OnboardingState,
  transitionOnboardingState,
} from '../course/onboardingState';
import { SecurePublicOnboardingDraftStore } from '../course/SecurePublicOnboardingDraftStore';
import { type ProfileFormValues, sharedProfileInputForFormValues } from '../answers/profileForm';
import { profileInputForOnboarding, validateStep } from '../answers/profileValidation';
import { onboardingErrorMessage } from '../afterSignIn/onboardingErrorMessage';
import { type PublicNutritionAnswers } from './PublicNutritionOnboardingFlow';

/** False for steps whose questions are on the page of `nutrition_safety`. */
const hasPage = ({ mode, step }: OnboardingState) =>
  step !== 'exercise_context' && step !== 'nutrition_basics' && (step !== 'training_profile' || mode === 'training');

/**
 * Repeats the step back until it reaches a step with its own page. From `exercise_context`, for
 * example, it continues to `nutrition_safety`.
 */
function stepBack(state: OnboardingState): OnboardingState {
  const previous = transitionOnboardingState(state, { type: 'back' });
  return hasPage(previous) ? previous : stepBack(previous);
}

/** The state of the public questionnaire. Each step is stored on the phone before the next one shows. */
export function usePublicOnboarding() {
  // The initializer function creates one store for the life of the component, so the loading
  // effect below doesn't run again on later renders.
  const [store] = useState(() => new SecurePublicOnboardingDraftStore());
  const [state, setState] = useState<OnboardingState | null>(null);
  const [message, setMessage] = useState<string | null>(null);
  const [busy, setBusy] = useState(false);
  // A ref changes at once, while `busy` only changes with the next render. Two taps within one
  // render would both pass a check of `busy`.
  const isRunning = useRef(false);

  useEffect(() => {
    let isCurrent = true;
    const begin = (stored: OnboardingState | null) => {
      if (!isCurrent) return;
      // Starts over after a completed draft, which has no questions left.
      const isUsable = stored && stored.step !== 'complete';
      if (!isUsable) return setState(createInitialOnboardingState());
      setState(hasPage(stored) ? stored : stepBack(stored));
    };
    store.load().then(
      (draft) => begin(draft.status === 'valid' ? draft.state : null),
      () => {
        // A failed load still opens the questionnaire at its start, with the message above it.
        begin(null);
        if (isCurrent) setMessage('ذخیره مسیر شخصی‌سازی در دسترس نیست. دوباره تلاش کن.');
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [store]);

  // Calls before the draft has loaded, or during another change, are dropped and not queued.
  // Errors end up in `message`, so callers don't have to catch anything.
  async function change(toNext: (state: OnboardingState) => OnboardingState) {
    if (!state || isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    setMessage(null);
    try {
      const next = toNext(state);
      // Saving comes first: if it fails, `setState` is skipped and the person can repeat the same
      // step.
      await store.save(next);
      setState(next);
    } catch (error) {
      setMessage(onboardingErrorMessage(error));
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }

  // Several events are folded into one state and saved once. If one of them is refused, none is
  // stored.
  const commit = (...events: OnboardingEvent[]) =>
    change((current) => events.reduce(transitionOnboardingState, current));

  const refuseTraining = () => setMessage('پاسخ‌های تمرینی را کامل کن و دوباره تلاش کن.');

  return {
    state,
    message,
    busy,
    refuseTraining,
    selectMode: (mode: ProductMode) => commit({ type: 'select_product_mode', mode }),
    saveShared(values: ProfileFormValues) {
      const now = new Date();
      // Both steps are checked against the same `now`, and a single error in either stops the
      // save.
      const errors = { ...validateStep(values, 1, now), ...validateStep(values, 2, now) };
      if (Object.keys(errors).length > 0) return setMessage('پاسخ‌های شخصی و بدنی را بررسی کن.');
      void commit({ type: 'save_shared_profile', profile: sharedProfileInputForFormValues(values) });
    },
    saveTraining(values: ProfileFormValues) {
      try {
        const profile = profileInputForOnboarding(values, new Date());
        // The surrounding catch is for answers that can't be converted. Failures while saving are
        // handled in `change`.
        void commit({ type: 'save_training_profile', profile });
      } catch {
        refuseTraining();
      }
    },
    // The events follow the order of the steps, since each one starts from the state the previous
    // one produced. The presence of `training` decides which exercise event goes in the middle.
    saveNutrition: ({ safety, nutritionBasics, ...exercise }: PublicNutritionAnswers) =>
      commit(
        { type: 'save_nutrition_safety', safety },
        'training' in exercise
          ? { type: 'save_training_profile', profile: exercise.training }
          : { type: 'save_exercise_context', exercise: exercise.structuredExercise },
        { type: 'save_nutrition_basics', basics: nutritionBasics },
      ),
    goBack: () => void change(stepBack),
    /** Goes back to the first personal question and keeps all answers. */
    edit: () =>
      change((current) => {
        let edited = current;
        // Passing through steps without a page is harmless here, because only the final state is
        // saved and shown.
        while (edited.step !== 'shared_profile') edited = transitionOnboardingState(edited, { type: 'back' });
        return edited;
      }),
  };
}
