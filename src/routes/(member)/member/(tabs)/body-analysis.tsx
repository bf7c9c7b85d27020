import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberBodyAnalysisTabScreen() {
  return (
    <RouteGuard kind="member">
      <TitledPage isRoot title="آنالیز بدن" />
    </RouteGuard>
  );
}
