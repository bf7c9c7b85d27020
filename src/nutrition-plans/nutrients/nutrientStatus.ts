/**
 * A nutrient's comparison with its target, ready to display: the text and the visual state. Known
 * status codes are looked up in a map; an unknown one shows its raw code in the neutral `idle`
 * state.
 */
export type NutrientStatus = { label: string; state: 'done' | 'failed' | 'attention' | 'idle' };

/**
 * Exceeding a limit is `failed`, whereas falling short is at most `attention`.
 */
const statuses = new Map<string, NutrientStatus>([
  ['within_target', { label: 'در محدوده', state: 'done' }],
  ['above_applicable_limit', { label: 'بالاتر از حد مجاز', state: 'failed' }],
  ['below_minimum', { label: 'کمتر از حداقل', state: 'attention' }],
  ['below_reference_target', { label: 'شکاف نسبت به مرجع غذایی', state: 'attention' }],
  ['data_incomplete', { label: 'داده ناکامل', state: 'attention' }],
  ['below_preferred_but_acceptable', { label: 'کمتر از ترجیح، قابل‌قبول', state: 'idle' }],
]);

/** How a planned nutrient compares with its target, as props for `StateLabel`. */
export const nutrientStatus = (status: string): NutrientStatus =>
  statuses.get(status) ?? { label: status, state: 'idle' };
