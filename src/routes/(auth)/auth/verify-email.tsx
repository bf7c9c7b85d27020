import { useLocalSearchParams } from 'expo-router';
import { VerifyEmailScreen } from '@/session/signIn/account/VerifyEmailScreen';
import { firstRouteParam } from '@/session/signIn/onboardingSource';

export default function VerifyEmailRoute() {
  const token = firstRouteParam(useLocalSearchParams().token);
  // Another link is another check.
  return <VerifyEmailScreen key={token} token={token} />;
}
