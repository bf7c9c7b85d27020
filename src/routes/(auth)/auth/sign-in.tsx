/*
 * Passes the reason parameter to the sign-in screen as it comes: text, a list or undefined.
 */
import { useLocalSearchParams } from 'expo-router';
import { page } from '@/pages/page';

const SignInScreen = page('SignInScreen');

export default function SignInRoute() {
  const { reason } = useLocalSearchParams();
  return <SignInScreen reason={reason} />;
}
