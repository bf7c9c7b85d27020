/*
 * Shows the exercise list behind a member guard that also requires the training capability.
 */
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const ExerciseCatalogScreen = page('ExerciseCatalogScreen');

export default function MemberExerciseCatalogRoute() {
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <ExerciseCatalogScreen />
    </RouteGuard>
  );
}
