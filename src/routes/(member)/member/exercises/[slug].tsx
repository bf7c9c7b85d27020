import { useLocalSearchParams } from 'expo-router';
import { page } from '@/pages/page';
import { RouteGuard } from '@/shell/routing/RouteGuard';

const ExerciseDetailScreen = page('ExerciseDetailScreen');

export default function MemberExerciseDetailRoute() {
  const { slug } = useLocalSearchParams<{ slug?: string | string[] }>();
  return (
    <RouteGuard kind="member" requiredCapability="training">
      <ExerciseDetailScreen slug={[slug].flat()[0]} />
    </RouteGuard>
  );
}
