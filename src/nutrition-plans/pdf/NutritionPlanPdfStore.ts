/*
 * Sets up the shared PDF store for nutrition plans, with their own directory, name and file
 * naming, for one user.
 */
import { NUTRITION_PLAN_PDF_DIRECTORY, PlanPdfStore } from '@/session/planPdfs/PlanPdfStore';
import { nutritionPlanPdfFilename } from './pdfFilename';

export class NutritionPlanPdfStore extends PlanPdfStore {
  constructor(userId: string) {
    super({ directory: NUTRITION_PLAN_PDF_DIRECTORY, name: 'nutrition', fileNameOf: nutritionPlanPdfFilename }, userId);
  }
}
