import { RouteGuard } from '@/shell/routing/RouteGuard';
import { TitledPage } from '@/shell/TitledPage';

export default function MemberNutritionScreen() {
  return (
    <RouteGuard kind="member" requiredCapability="nutrition">
      <TitledPage isRoot title="تغذیه" />
    </RouteGuard>
  );
}
