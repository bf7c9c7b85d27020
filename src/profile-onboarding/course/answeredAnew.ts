import { nutritionInputAsStored } from '../answers/storedNutrition';
import { mergeAnswers } from './mergeAnswers';
import { type OnboardingState } from './onboardingState';

/** The questionnaire before the account fills these in without having asked. */
const unasked = { budget_style: 'strict', plan_style: 'balanced' };

/**
 * What somebody has answered so far, with the answers of a later questionnaire. The later ones count; but it began empty,
 * so that what it leaves open, or doesn't ask, takes nothing back: no illness is lost by it. Whoever is finished keeps
 * their way beside the one chosen now.
 */
export function answersTogether(earlier: OnboardingState, given: OnboardingState): OnboardingState {
  const { shared, training, safety, structuredExercise, nutritionBasics } = given;
  const isOtherWay = earlier.step === 'complete' && earlier.mode !== given.mode;
  const basics = nutritionBasics && mergeAnswers(nutritionBasics, earlier.nutritionBasics, [unasked]);
  const nutrition = earlier.nutrition && { ...nutritionInputAsStored(earlier.nutrition), ...basics };
  return {
    ...given,
    mode: given.mode && isOtherWay ? 'both' : given.mode,
    // Nothing is left to ask of somebody whose food preferences are known.
    step: nutrition ? 'review' : given.step,
    shared: shared ? mergeAnswers(shared, earlier.shared, []) : earlier.shared,
    training: training ? mergeAnswers(training, earlier.training, []) : earlier.training,
    safety: safety ? mergeAnswers(safety, earlier.safety, []) : earlier.safety,
    structuredExercise: structuredExercise ?? earlier.structuredExercise,
    nutritionBasics: basics ? { ...earlier.nutritionBasics, ...basics } : earlier.nutritionBasics,
    nutrition,
  };
}
