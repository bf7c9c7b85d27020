import { useLocalSearchParams } from 'expo-router';
import { page } from '@/pages/page';

const BodyAnalysisResultScreen = page('BodyAnalysisResultScreen');

export default function MemberBodyAnalysisResultRoute() {
  const { sessionId } = useLocalSearchParams<{ sessionId: string | string[] }>();
  return <BodyAnalysisResultScreen sessionId={Array.isArray(sessionId) ? sessionId[0] : sessionId} />;
}
