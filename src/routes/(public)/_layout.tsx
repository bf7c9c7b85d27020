/*
 * Puts the routes of this group behind the `public` guard.
 */
import { GuardedStack } from '@/shell/routing/GuardedStack';

export default function PublicLayout() {
  return <GuardedStack kind="public" />;
}
