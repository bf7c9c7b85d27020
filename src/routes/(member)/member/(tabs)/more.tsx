/*
 * Tab route for the More screen, without a guard of its own.
 */
import { page } from '@/pages/page';

const MoreScreen = page('MoreScreen');

export default function MemberMoreScreen() {
  return <MoreScreen />;
}
