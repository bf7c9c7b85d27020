/*
 * Puts the routes of this group behind the `physician` guard.
 */
import { GuardedStack } from '@/shell/routing/GuardedStack';

export default function PhysicianLayout() {
  return <GuardedStack kind="physician" />;
}
