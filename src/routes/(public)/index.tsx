import { useRouter } from 'expo-router';
import { Button } from '@/design/Button';
import { TitledPage } from '@/shell/TitledPage';

export default function PublicLandingScreen() {
  const router = useRouter();
  return (
    <TitledPage isRoot title="کروانتا">
      <Button label="شروع کنیم" onPress={() => router.push('/public-onboarding')} />
      <Button variant="ghost" label="حساب داری؟ ورود" onPress={() => router.push('/auth/sign-in')} />
    </TitledPage>
  );
}
