/*
 * Tests how a typed form becomes a catalogue food: the diets derived from its category, the
 * cleaning of texts and numbers, and the cases that return null. Each test changes a few fields of
 * one valid form through `publish`.
 */
import { type FoodForm, publishedFood } from './publishedFood';

/**
 * Mixes Persian and Latin digits and has blanks around the fibre value, so the test of the
 * nutrient values covers these too.
 */
const form: FoodForm = {
  slug: 'saffron-rice',
  name_fa: 'پلو زعفرانی',
  name_en: 'Saffron rice',
  category: 'grains',
  source_name: 'جدول',
  source_reference: 'https://table.example',
  energy_kcal: '۱۶۰',
  protein_g: '3',
  carbohydrate_g: '۳۴٫۵',
  total_fat_g: '0',
  fibre_g: ' 1 ',
};

const publish = (change: Partial<FoodForm>) => publishedFood({ ...form, ...change }, new Date('2026-12-24T12:00:00Z'));

// The last two categories aren't listed in `publishedFood.ts` and get the narrowest answer.
test.each([
  ['fruit', ['omnivore', 'vegetarian', 'vegan']],
  ['nuts_seeds', ['omnivore', 'vegetarian', 'vegan']],
  ['dairy', ['omnivore', 'vegetarian']],
  ['grains', ['omnivore']],
  ['poultry', ['omnivore']],
])('a food in the category %s suits the diets %j', (category, patterns) => {
  expect(publish({ category })?.dietary_patterns).toEqual(patterns);
});

test('texts are trimmed, Persian digits are read as numbers, and the source is dated today', () => {
  const food = publish({ slug: ' saffron-rice ', name_fa: 'پلو زعفرانی ' });
  expect(food).toMatchObject({ slug: form.slug, name_fa: form.name_fa });
  expect(food?.nutrients.map(({ value_per_100g }) => value_per_100g)).toEqual([160, 3, 34.5, 0, 1]);
  expect(food?.source_access_date).toBe('2026-12-24');
});

// A blank counts as empty, a negative amount is refused, and a comma isn't read as a decimal
// separator.
test.each<Partial<FoodForm>>([
  { slug: ' ' },
  { source_reference: '' },
  { fibre_g: '' },
  { protein_g: '-1' },
  { protein_g: '3,5' },
])('nothing is published with %j', (change) => expect(publish(change)).toBeNull());
