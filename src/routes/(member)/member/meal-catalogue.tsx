/*
 * Shows the meal catalogue, with the same guard settings as the food catalogue.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const MealCatalogueScreen = page('MealCatalogueScreen');

export default function MemberMealCatalogueRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <MealCatalogueScreen />
    </RouteGuard>
  );
}
