import { useLocalSearchParams } from 'expo-router';
import { BodyAnalysisResultScreen } from '@/body-results/result/BodyAnalysisResultScreen';

export default function MemberBodyAnalysisResultRoute() {
  const { sessionId } = useLocalSearchParams<{ sessionId: string | string[] }>();
  return <BodyAnalysisResultScreen sessionId={Array.isArray(sessionId) ? sessionId[0] : sessionId} />;
}
