import { useLocalSearchParams } from 'expo-router';
import { SignInScreen } from '@/session/signIn/SignInScreen';

export default function SignInRoute() {
  const { reason } = useLocalSearchParams();
  return <SignInScreen reason={reason} />;
}
