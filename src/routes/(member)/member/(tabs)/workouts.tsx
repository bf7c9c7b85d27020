import { useLocalSearchParams } from 'expo-router';
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const WorkoutPlansScreen = page('WorkoutPlansScreen');

export default function MemberWorkoutsScreen() {
  const { planId, cycleId } = useLocalSearchParams<{ planId?: string | string[]; cycleId?: string | string[] }>();
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <WorkoutPlansScreen cycleId={firstId(cycleId)} planId={firstId(planId)} />
    </RouteGuard>
  );
}

const firstId = (parameter: string | string[] | undefined) => [parameter].flat()[0]?.trim() || null;
