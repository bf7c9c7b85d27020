/*
 * Shows one exercise, chosen by the slug in the path.
 */
import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const ExerciseDetailScreen = page('ExerciseDetailScreen');

export default function MemberExerciseDetailRoute() {
  const { slug } = useLocalSearchParams();
  // The guard wraps the screen, so the training capability is asked for here just as in the
  // exercise list.
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <ExerciseDetailScreen slug={firstRouteParam(slug)} />
    </RouteGuard>
  );
}
