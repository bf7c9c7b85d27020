/*
 * Wraps the onboarding routes in a guarded stack and holds routing while the public answers are
 * being claimed.
 */
import { useGlobalSearchParams } from 'expo-router';
import { useClaimOfPublicAnswers } from '@/profile-onboarding/course/useClaimOfPublicAnswers';
import { isFromQuestionnaire } from '@/session/signIn/onboardingSource';
import { GuardedStack } from '@/shell/routing/GuardedStack';
import { RouteHold } from '@/shell/routing/RouteStateProvider';

export default function OnboardingLayout() {
  // A layout needs the global hook here, because the local one doesn't follow the parameters of
  // the focused child route.
  const { source } = useGlobalSearchParams<{ source?: string | string[] }>();
  const isClaiming = useClaimOfPublicAnswers(isFromQuestionnaire(source));
  return (
    <RouteHold isHolding={isClaiming}>
      <GuardedStack kind="onboarding" />
    </RouteHold>
  );
}
