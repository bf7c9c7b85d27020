/*
 * Shows the profile screen, with no route parameters or guard of its own.
 */
import { page } from '@/pages/page';

const ProfileScreen = page('ProfileScreen');

export default function MemberProfileRoute() {
  return <ProfileScreen />;
}
