import { type NutritionPlanDay } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type NutritionReviewStatus } from '../lives/life';
import { type Person } from '../people';
import { type PlanRole } from './mealPlanner';

/** A physician's case. New revisions of the plan keep it. */
export type NutritionReview = {
  reviewId: string;
  member: Person;
  status: NutritionReviewStatus;
  specialist: Person | null;
  requestedAt: number;
  reviewedAt: number | null;
  userVisibleNotes: string | null;
};

/** One version of a plan; every edit creates a new one. */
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
