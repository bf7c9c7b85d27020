import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { PhoneOtpScreen } from '@/session/signIn/phoneCode/PhoneOtpScreen';

export default function PhoneOtpRoute() {
  const { phoneNumber } = useLocalSearchParams();
  return <PhoneOtpScreen phoneNumber={firstRouteParam(phoneNumber)} />;
}
