import { useRouter } from 'expo-router';
import { Button } from '@/design/Button';
import { TitledPage } from '@/shell/TitledPage';

export default function PublicOnboardingEntryScreen() {
  const router = useRouter();
  return (
    <TitledPage title="شروع کنیم">
      <Button label="ساخت حساب" onPress={() => router.push('/auth/register')} />
    </TitledPage>
  );
}
