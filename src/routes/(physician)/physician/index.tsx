/*
 * Shows the nutrition review screen as the physician start page.
 */
import { page } from '@/pages/page';

const PhysicianNutritionReviewScreen = page('PhysicianNutritionReviewScreen');

export default function PhysicianEntryScreen() {
  return <PhysicianNutritionReviewScreen />;
}
