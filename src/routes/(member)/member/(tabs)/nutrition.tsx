import { NutritionFoundationScreen } from '@/nutrition-plans/today/NutritionFoundationScreen';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberNutritionScreen() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionFoundationScreen />
    </RouteGuard>
  );
}
