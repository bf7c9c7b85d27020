import { ProfileScreen } from '@/profile-onboarding/profilePage/ProfileScreen';

export default function MemberProfileRoute() {
  return <ProfileScreen />;
}
