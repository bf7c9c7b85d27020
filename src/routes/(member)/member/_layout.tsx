import { useEndOfPublicAnswers } from '@/profile-onboarding/course/useEndOfPublicAnswers';
import { HeaderlessStack } from '@/shell/routing/GuardedStack';

export default function MemberStackLayout() {
  useEndOfPublicAnswers();
  return <HeaderlessStack />;
}
