import { nutritionPlanPdfFilename } from './pdfFilename';

test('a PDF is named after its plan', () => {
  expect(nutritionPlanPdfFilename('a/b c')).toBe('korvanta-nutrition-plan-a-b-c.pdf');
});
