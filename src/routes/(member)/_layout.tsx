/*
 * Wraps the screens of the member group in a stack guarded as member.
 */
import { GuardedStack } from '@/shell/routing/GuardedStack';

export default function MemberLayout() {
  return <GuardedStack kind="member" />;
}
