import { FoodCatalogueScreen } from '@/nutrition-tracking/catalogue/FoodCatalogueScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberFoodCatalogueRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <FoodCatalogueScreen />
    </RouteGuard>
  );
}
