import { BodyAnalysisHistoryScreen } from '@/body-results/history/BodyAnalysisHistoryScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberBodyAnalysisTabScreen() {
  return (
    <RouteGuard kind="member">
      <BodyAnalysisHistoryScreen tabRoot />
    </RouteGuard>
  );
}
