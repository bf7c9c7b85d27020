import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { VerifyEmailScreen } from '@/session/signIn/account/VerifyEmailScreen';

export default function VerifyEmailRoute() {
  const token = firstRouteParam(useLocalSearchParams().token);
  // Another link is another check.
  return <VerifyEmailScreen key={token} token={token} />;
}
