/*
 * Shows the food catalogue behind a member guard that also requires the nutrition capability.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const FoodCatalogueScreen = page('FoodCatalogueScreen');

export default function MemberFoodCatalogueRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <FoodCatalogueScreen />
    </RouteGuard>
  );
}
