/*
 * Checks the row order with both spellings of codes and with codes that have no label.
 */
import { nutritionTargetRows } from './nutritionTargetRows';

test('targets have a fixed order, whatever their order in the response', () => {
  const targets = Object.fromEntries(
    ['tdee', 'protein', 'fibre', 'goal_calories', 'carbohydrates', 'energy'].map((code) => [code, { unit: 'g/day' }]),
  );
  // Codes without a label come last, alphabetically, under their own names.
  expect(nutritionTargetRows({ targets }).map(({ label }) => label)).toEqual([
    'انرژی',
    'پروتئین',
    'کربوهیدرات',
    'فیبر',
    'goal_calories',
    'tdee',
  ]);
});
