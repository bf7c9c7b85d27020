import { useGlobalSearchParams } from 'expo-router';
import { useClaimOfPublicAnswers } from '@/profile-onboarding/course/useClaimOfPublicAnswers';
import { isFromQuestionnaire } from '@/session/signIn/onboardingSource';
import { GuardedStack } from '@/shell/routing/GuardedStack';

export default function OnboardingLayout() {
  const { source } = useGlobalSearchParams<{ source?: string | string[] }>();
  useClaimOfPublicAnswers(isFromQuestionnaire(source));
  return <GuardedStack kind="onboarding" />;
}
