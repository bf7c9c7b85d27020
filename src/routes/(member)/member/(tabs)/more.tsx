import { Button } from '@/design/Button';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { AccountPrivacyLinks } from '@/shell/member/AccountPrivacyLinks';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberMoreScreen() {
  const { busy, logout } = useMobileAuth();
  return (
    <TitledPage title="بیشتر">
      <NotificationsLink />
      <AccountPrivacyLinks />
      {/* The phone is signed out also when the service does not answer. */}
      <Button variant="danger" label="خروج از حساب" loading={busy} onPress={() => logout().catch(() => undefined)} />
    </TitledPage>
  );
}
