/*
 * Stack around the member screens, without headers of its own.
 */
import { useRestOfOnboarding } from '@/profile-onboarding/course/useRestOfOnboarding';
import { HeaderlessStack } from '@/shell/routing/GuardedStack';

export default function MemberStackLayout() {
  // Called in the layout, so it runs whichever member screen is open.
  useRestOfOnboarding();
  return <HeaderlessStack />;
}
