import { PhysicianNutritionReviewScreen } from '@/specialist-review/physician/PhysicianNutritionReviewScreen';

export default function PhysicianEntryScreen() {
  return <PhysicianNutritionReviewScreen />;
}
