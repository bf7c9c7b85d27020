/*
 * Opens the clinical nutrition section in its supplements mode, the counterpart of the labs route,
 * behind the same guard.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const NutritionClinicalSection = page('NutritionClinicalSection');

export default function MemberNutritionSupplementsRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionClinicalSection mode="supplements" />
    </RouteGuard>
  );
}
