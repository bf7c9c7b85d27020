export { PublicLandingScreen as default } from '@/profile-onboarding/beforeAccount/PublicLandingScreen';
