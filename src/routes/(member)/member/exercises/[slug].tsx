import { useLocalSearchParams } from 'expo-router';
import { RouteGuard } from '@/shell/routing/RouteGuard';
import { ExerciseDetailScreen } from '@/workouts/exercises/detail/ExerciseDetailScreen';

export default function MemberExerciseDetailRoute() {
  const { slug } = useLocalSearchParams<{ slug?: string | string[] }>();
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <ExerciseDetailScreen slug={[slug].flat()[0]} />
    </RouteGuard>
  );
}
