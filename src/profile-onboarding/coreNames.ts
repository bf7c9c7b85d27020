// Re-exported by `core`.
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

// Not used in the app itself, but others import them from `core`.
export { emptyExerciseFormValues } from './answers/nutritionForms';
export { profileFormFields, profileToFormValues } from './answers/profileForm';
