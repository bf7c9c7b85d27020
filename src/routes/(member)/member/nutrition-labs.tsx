import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberNutritionLabsRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage title="آزمایش‌ها" />
    </RouteGuard>
  );
}
