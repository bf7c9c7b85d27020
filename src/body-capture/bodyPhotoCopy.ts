export { bodyAnalysis as bodyAnalysisCopy } from '@/core/translations/fa/bodyAnalysis';
export { bodyPhotos as bodyPhotoCopy } from '@/core/translations/fa/bodyPhotos';
export { onboarding as onboardingCopy } from '@/core/translations/fa/onboarding';
