import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { ResetPasswordScreen } from '@/session/signIn/recovery/ResetPasswordScreen';

export default function ResetPasswordRoute() {
  const token = firstRouteParam(useLocalSearchParams().token);
  return <ResetPasswordScreen key={token} token={token} />;
}
