import { NutritionClinicalSection } from '@/nutrition-tracking/clinical/NutritionClinicalSection';
import { RouteGuard } from '@/shell/routing/RouteGuard';

export default function MemberNutritionLabsRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionClinicalSection mode="labs" />
    </RouteGuard>
  );
}
