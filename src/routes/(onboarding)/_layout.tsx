import { useGlobalSearchParams } from 'expo-router';
import { useClaimOfPublicAnswers } from '@/profile-onboarding/course/useClaimOfPublicAnswers';
import { isFromQuestionnaire } from '@/session/signIn/onboardingSource';
import { HeaderlessStack } from '@/shell/routing/GuardedStack';
import { RouteGuard } from '@/shell/routing/RouteGuard';
import { RouteHold } from '@/shell/routing/RouteStateProvider';

export default function OnboardingLayout() {
  const { source } = useGlobalSearchParams<{ source?: string | string[] }>();
  const claim = useClaimOfPublicAnswers(isFromQuestionnaire(source));
  return (
    <RouteHold isHolding={claim === 'under way'}>
      {/* Finished members come here too when they have answered anew. */}
      <RouteGuard isLifted={claim === 'answers'} kind="onboarding">
        <HeaderlessStack />
      </RouteGuard>
    </RouteHold>
  );
}
