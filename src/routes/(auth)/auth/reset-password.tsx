/*
 * Hands the token from the URL to the password reset screen.
 */
import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';

const ResetPasswordScreen = page('ResetPasswordScreen');

export default function ResetPasswordRoute() {
  const token = firstRouteParam(useLocalSearchParams().token);
  // Keying by token remounts the screen for another token, so no state entered for the old one
  // carries over.
  return <ResetPasswordScreen key={token} token={token} />;
}
