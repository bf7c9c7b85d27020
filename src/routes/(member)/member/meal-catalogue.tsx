import { MealCatalogueScreen } from '@/nutrition-tracking/catalogue/MealCatalogueScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberMealCatalogueRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <MealCatalogueScreen />
    </RouteGuard>
  );
}
