import { GuardedStack } from '@/shell/routing/GuardedStack';

export default function OnboardingLayout() {
  return <GuardedStack kind="onboarding" />;
}
