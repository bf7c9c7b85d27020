/*
 * Opens the clinical nutrition section in its labs mode; the supplements route uses the same
 * component.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const NutritionClinicalSection = page('NutritionClinicalSection');

export default function MemberNutritionLabsRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <NutritionClinicalSection mode="labs" />
    </RouteGuard>
  );
}
