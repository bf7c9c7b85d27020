import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberProgressTab() {
  return (
    <RouteGuard kind="member">
      <TitledPage isRoot title="پیشرفت" />
    </RouteGuard>
  );
}
