import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberFoodCatalogueRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage title="غذاها" />
    </RouteGuard>
  );
}
