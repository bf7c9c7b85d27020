import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberExerciseDetailRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <TitledPage title="حرکت" />
    </RouteGuard>
  );
}
