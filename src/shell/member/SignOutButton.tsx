import { useState } from 'react';
import { Button } from '@/design/Button';
import { useMobileAuth } from '@/session/MobileAuthProvider';

export function SignOutButton() {
  const { logout } = useMobileAuth();
  const [isLeaving, setIsLeaving] = useState(false);

  async function leave() {
    setIsLeaving(true);
    // The phone is signed out also when the service does not answer.
    await logout().catch(() => undefined);
  }

  return <Button variant="danger" label="خروج از حساب" loading={isLeaving} onPress={leave} />;
}
