import { CoachWorkoutReviewScreen } from '@/specialist-review/coach/CoachWorkoutReviewScreen';

export default function CoachEntryScreen() {
  return <CoachWorkoutReviewScreen />;
}
