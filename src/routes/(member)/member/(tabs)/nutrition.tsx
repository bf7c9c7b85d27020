/*
 * Nutrition tab, whose guard asks for the nutrition capability on top of the member kind.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const NutritionFoundationScreen = page('NutritionFoundationScreen');

export default function MemberNutritionScreen() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionFoundationScreen />
    </RouteGuard>
  );
}
