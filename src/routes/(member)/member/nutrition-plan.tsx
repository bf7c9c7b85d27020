/*
 * Shows the nutrition plan to members whose guard check includes the nutrition capability.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const NutritionPlanScreen = page('NutritionPlanScreen');

export default function MemberNutritionPlanRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionPlanScreen />
    </RouteGuard>
  );
}
