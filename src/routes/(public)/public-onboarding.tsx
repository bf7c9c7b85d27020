export { PublicOnboardingScreen as default } from '@/profile-onboarding/questionnaire/PublicOnboardingScreen';
