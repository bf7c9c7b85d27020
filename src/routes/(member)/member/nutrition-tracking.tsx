/*
 * Shows food tracking behind the nutrition guard. The tracking component is a section, so
 * TitledPage gives it the page title and the line above it.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

const NutritionTrackingSection = page('NutritionTrackingSection');

export default function MemberNutritionTrackingRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage eyebrow="امروز" title="ثبت تغذیه">
        <NutritionTrackingSection />
      </TitledPage>
    </RouteGuard>
  );
}
