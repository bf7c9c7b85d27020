import { AccountPrivacyLinks } from '@/shell/member/AccountPrivacyLinks';
import { SignOutButton } from '@/shell/member/SignOutButton';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberMoreScreen() {
  return (
    <TitledPage isRoot title="بیشتر">
      <NotificationsLink />
      <AccountPrivacyLinks />
      <SignOutButton />
    </TitledPage>
  );
}
