import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';

const VerifyEmailScreen = page('VerifyEmailScreen');

export default function VerifyEmailRoute() {
  const token = firstRouteParam(useLocalSearchParams().token);
  // Remounts for another token, which starts a new verification.
  return <VerifyEmailScreen key={token} token={token} />;
}
