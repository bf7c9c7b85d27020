/*
 * Checks the fixed prefix, the extension and the replaced slash and space.
 */
import { nutritionPlanPdfFilename } from './pdfFilename';

test("the PDF's file name contains the plan id, with dashes for special characters", () => {
  expect(nutritionPlanPdfFilename('a/b c')).toBe('korvanta-nutrition-plan-a-b-c.pdf');
});
