/*
 * Wraps the screens of the account group in a stack guarded as account.
 */
import { GuardedStack } from '@/shell/routing/GuardedStack';

export default function AccountLayout() {
  return <GuardedStack kind="account" />;
}
