/*
 * Entry route of the coach area; it opens directly on the workout review.
 */
import { page } from '@/pages/page';

const CoachWorkoutReviewScreen = page('CoachWorkoutReviewScreen');

export default function CoachEntryScreen() {
  return <CoachWorkoutReviewScreen />;
}
