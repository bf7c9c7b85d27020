import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberNutritionPlanRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage title="برنامه غذایی" />
    </RouteGuard>
  );
}
