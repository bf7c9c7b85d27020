import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberExerciseCatalogRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <TitledPage title="حرکت‌ها" />
    </RouteGuard>
  );
}
