/*
 * Shows the body analysis history as a tab; tabRoot tells the screen so, unlike the separate
 * history route.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const BodyAnalysisHistoryScreen = page('BodyAnalysisHistoryScreen');

export default function MemberBodyAnalysisTabScreen() {
  return (
    <RouteGuard kind="member">
      <BodyAnalysisHistoryScreen tabRoot />
    </RouteGuard>
  );
}
