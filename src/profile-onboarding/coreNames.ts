// The core passes these names on.
export {
  canTransitionOnboardingState,
  createInitialOnboardingState,
  deserializeOnboardingState,
  getOnboardingSteps,
  isOnboardingState,
  OnboardingTransitionError,
  serializeOnboardingState,
  transitionOnboardingState,
} from './course/onboardingState';

// Nothing in the app calls these; others rely on their names.
export { emptyExerciseFormValues } from './answers/nutritionForms';
export { profileFormFields, profileToFormValues } from './answers/profileForm';
