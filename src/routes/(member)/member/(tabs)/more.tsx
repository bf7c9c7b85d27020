import { useState } from 'react';
import { Button } from '@/design/Button';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { AccountPrivacyLinks } from '@/shell/member/AccountPrivacyLinks';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberMoreScreen() {
  const { logout } = useMobileAuth();
  const [isLeaving, setIsLeaving] = useState(false);

  async function leave() {
    setIsLeaving(true);
    // The phone is signed out also when the service does not answer.
    await logout().catch(() => undefined);
  }

  return (
    <TitledPage title="بیشتر">
      <NotificationsLink />
      <AccountPrivacyLinks />
      <Button variant="danger" label="خروج از حساب" loading={isLeaving} onPress={leave} />
    </TitledPage>
  );
}
