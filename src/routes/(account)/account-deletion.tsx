import { AccountDeletionScreen } from '@/profile-onboarding/accountDeletion/AccountDeletionScreen';

export default function AccountDeletionRoute() {
  return <AccountDeletionScreen />;
}
