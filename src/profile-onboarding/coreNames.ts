// Re-exported by `@/core`.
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

// Unused in the app, but part of the public names of `@/core`.
export { emptyExerciseFormValues } from './answers/nutritionForms';
export { profileFormFields, profileToFormValues } from './answers/profileForm';
