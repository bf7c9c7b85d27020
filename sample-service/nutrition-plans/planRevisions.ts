import { type NutritionPlanDay } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type NutritionReviewStatus } from '../lives/life';
import { type Person } from '../people';
import { type PlanRole } from './mealPlanner';

/** A physician's case. An edited plan stays in the same case, unless the edit needs a new approval. */
export type NutritionReview = {
  reviewId: string;
  member: Person;
  status: NutritionReviewStatus;
  specialist: Person | null;
  requestedAt: number;
  reviewedAt: number | null;
  userVisibleNotes: string | null;
};

/** A plan at one point in time; every edit creates a new revision. */
export type Revision = {
  id: string;
  revision: number;
  member: Person;
  role: PlanRole;
  createdAt: number;
  lifecycle: 'ready_to_start' | 'active' | 'archived' | 'in_review';
  review: NutritionReview | null;
  startDate: string | null;
  days: NutritionPlanDay[];
  changes: { operation: string }[];
};
