/*
 * Index route of the member tabs, which shows the member's home screen.
 */
import { page } from '@/pages/page';

const MemberHomeScreen = page('MemberHomeScreen');

export default function MemberHomeRoute() {
  return <MemberHomeScreen />;
}
