/*
 * Shows the result of one body analysis; the sessionId comes from the path segment that the wizard
 * fills in when it opens this route.
 */
import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';

const BodyAnalysisResultScreen = page('BodyAnalysisResultScreen');

export default function MemberBodyAnalysisResultRoute() {
  const { sessionId } = useLocalSearchParams();
  return <BodyAnalysisResultScreen sessionId={firstRouteParam(sessionId)} />;
}
