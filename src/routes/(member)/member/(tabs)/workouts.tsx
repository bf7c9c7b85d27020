import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberWorkoutsScreen() {
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <TitledPage isRoot title="تمرین" />
    </RouteGuard>
  );
}
