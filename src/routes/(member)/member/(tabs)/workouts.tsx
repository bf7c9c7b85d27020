/*
 * Workouts tab, open with the training capability; the URL may name a plan and a cycle to show.
 */
import { useLocalSearchParams } from 'expo-router';
import { firstRouteParam, type RouteParam } from '@/core/routeParam';
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const WorkoutPlansScreen = page('WorkoutPlansScreen');

export default function MemberWorkoutsScreen() {
  const { planId, cycleId } = useLocalSearchParams();
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <WorkoutPlansScreen cycleId={trimmedId(cycleId)} planId={trimmedId(planId)} />
    </RouteGuard>
  );
}

/**
 * Missing and blank ids both become null: ' 42 ' gives '42', while '  ' trims to an empty string
 * and gives null.
 */
const trimmedId = (param: RouteParam) => firstRouteParam(param).trim() || null;
