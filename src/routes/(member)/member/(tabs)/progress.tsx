import { ProgressScreen } from '@/member-home/progress/ProgressScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberProgressTab() {
  return (
    <RouteGuard kind="member">
      <ProgressScreen />
    </RouteGuard>
  );
}
