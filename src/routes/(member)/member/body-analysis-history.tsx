import { BodyAnalysisHistoryScreen } from '@/body-results/history/BodyAnalysisHistoryScreen';

export default function MemberBodyAnalysisHistoryRoute() {
  return <BodyAnalysisHistoryScreen />;
}
