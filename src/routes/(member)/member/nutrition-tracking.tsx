import { NutritionTrackingSection } from '@/nutrition-tracking/foodLog/NutritionTrackingSection';
import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberNutritionTrackingRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage eyebrow="امروز" title="ثبت تغذیه">
        <NutritionTrackingSection />
      </TitledPage>
    </RouteGuard>
  );
}
