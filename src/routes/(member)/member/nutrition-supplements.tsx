import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberNutritionSupplementsRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage title="مکمل‌ها" />
    </RouteGuard>
  );
}
