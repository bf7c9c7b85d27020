export { PublicLandingScreen as default } from '@/profile-onboarding/questionnaire/PublicLandingScreen';
