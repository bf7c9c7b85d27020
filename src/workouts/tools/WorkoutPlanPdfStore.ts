/*
 * Keeps a user's workout plan PDFs by giving the general store a workout directory, name and file
 * name rule.
 */
import { PlanPdfStore, WORKOUT_PLAN_PDF_DIRECTORY } from '@/session/planPdfs/PlanPdfStore';
import { workoutPlanPdfFilename } from '../plans/workoutPlanRules';

export class WorkoutPlanPdfStore extends PlanPdfStore {
  constructor(userId: string) {
    super({ directory: WORKOUT_PLAN_PDF_DIRECTORY, name: 'workout', fileNameOf: workoutPlanPdfFilename }, userId);
  }
}
