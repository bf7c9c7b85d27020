/*
 * Passes the phone number from the URL to the code screen, reduced to a single value by
 * firstRouteParam.
 */
import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';

const PhoneOtpScreen = page('PhoneOtpScreen');

export default function PhoneOtpRoute() {
  const { phoneNumber } = useLocalSearchParams();
  return <PhoneOtpScreen phoneNumber={firstRouteParam(phoneNumber)} />;
}
