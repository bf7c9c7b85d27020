import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';

const VerifyEmailScreen = page('VerifyEmailScreen');

export default function VerifyEmailRoute() {
  const token = firstRouteParam(useLocalSearchParams().token);
  // Another token remounts the screen, which then verifies that token.
  return <VerifyEmailScreen key={token} token={token} />;
}
