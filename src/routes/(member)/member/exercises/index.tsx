import { RouteGuard } from '@/shell/routing/RouteGuard';
import { ExerciseCatalogScreen } from '@/workouts/exercises/catalog/ExerciseCatalogScreen';

export default function MemberExerciseCatalogRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <ExerciseCatalogScreen />
    </RouteGuard>
  );
}
