/*
 * Builds a PDF's file name from an id that `fileNamePart` cleans.
 */
import { fileNamePart } from '@/session/planPdfs/fileNamePart';

export const nutritionPlanPdfFilename = (planId: string): string =>
  `korvanta-nutrition-plan-${fileNamePart(planId)}.pdf`;
