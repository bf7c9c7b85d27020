/*
 * Wraps the screens of the coach group in a stack guarded as coach.
 */
import { GuardedStack } from '@/shell/routing/GuardedStack';

export default function CoachLayout() {
  return <GuardedStack kind="coach" />;
}
