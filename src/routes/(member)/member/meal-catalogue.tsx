import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberMealCatalogueRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage title="وعده‌ها" />
    </RouteGuard>
  );
}
