import { NutritionClinicalSection } from '@/nutrition-tracking/clinical/NutritionClinicalSection';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberNutritionSupplementsRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionClinicalSection mode="supplements" />
    </RouteGuard>
  );
}
