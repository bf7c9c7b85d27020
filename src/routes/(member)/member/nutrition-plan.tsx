import { NutritionPlanScreen } from '@/nutrition-plans/plans/NutritionPlanScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberNutritionPlanRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionPlanScreen />
    </RouteGuard>
  );
}
