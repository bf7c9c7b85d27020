/*
 * Shows the account deletion screen, which takes no parameters from the route.
 */
import { page } from '@/pages/page';

const AccountDeletionScreen = page('AccountDeletionScreen');

export default function AccountDeletionRoute() {
  return <AccountDeletionScreen />;
}
