import { nutritionTargetRows } from './nutritionTargetRows';

test('targets come in one order, whatever the reply has', () => {
  const targets = Object.fromEntries(
    ['tdee', 'protein', 'fibre', 'goal_calories', 'carbohydrates', 'energy'].map((code) => [code, { unit: 'g/day' }]),
  );
  expect(nutritionTargetRows({ targets }).map(({ label }) => label)).toEqual([
    'انرژی',
    'پروتئین',
    'کربوهیدرات',
    'فیبر',
    'goal_calories',
    'tdee',
  ]);
});
