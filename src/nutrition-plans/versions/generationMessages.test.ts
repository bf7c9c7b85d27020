/*
 * Checks the text and variant shown for a generation result, and how outcomes are grouped into
 * kinds.
 */
import { classifyNutritionGenerationOutcome, generationMessage } from './generationMessages';

const INFEASIBLE = 'با تنظیمات فعلی، برنامه‌ای که همه محدودیت‌ها را رعایت کند پیدا نشد.';
const BUDGET = 'هزینه برنامه از بودجه سخت‌گیرانه بیشتر است.';

// A success ignores its reason codes. In the second row the unknown code adds nothing and the
// repeated one gives its sentence once.
test.each([
  ['success', ['STRICT_BUDGET_EXCEEDED'], 'برنامه غذایی با اطلاعات فعلی ساخته شد.'],
  ['target_infeasible', ['STRICT_BUDGET_EXCEEDED', 'UNHEARD_OF', 'STRICT_BUDGET_EXCEEDED'], `${INFEASIBLE} ${BUDGET}`],
  ['infeasible', ['UNHEARD_OF'], INFEASIBLE],
  ['live_price_unavailable', [], 'قیمت مرجع تأییدشده برای ساخت این برنامه در دسترس نیست.'],
])('the outcome %s with the reasons %j has the right message', (outcome, reason_codes, message) => {
  expect(generationMessage({ outcome, reason_codes })).toEqual({
    message,
    variant: outcome === 'success' ? 'success' : 'warning',
  });
});

// 'price_unavailable' is the name of a kind but not a known outcome, so it counts as failed.
test.each([
  ['target_infeasible', 'infeasible'],
  ['live_price_unavailable', 'price_unavailable'],
  ['price_unavailable', 'failed'],
])('the outcome %s counts as %s', (outcome, kind) => {
  expect(classifyNutritionGenerationOutcome(outcome)).toBe(kind);
});
