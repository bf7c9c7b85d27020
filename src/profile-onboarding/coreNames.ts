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
