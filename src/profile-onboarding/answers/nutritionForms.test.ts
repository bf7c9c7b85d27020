/*
 * Checks both directions of the nutrition forms' conversion: typed text to the record that the
 * service receives, and a stored record back to form text. The form cases start from the empty
 * form and change just the fields under test, so the empty values themselves are part of what is
 * checked. The money and weekly rate cases test the text checks on their own, without a form.
 */
import { isTomanText } from '@/core/money/toman';
import { weeklyRateError } from '@/core/profile/nutritionAnswers';
import {
  nutritionBasicsFormValuesForState,
  emptyExerciseFormValues,
  emptyNutritionBasicsFormValues,
  emptyNutritionPreferencesFormValues,
  emptySafetyFormValues,
  exerciseFormErrors,
  exerciseInputFromForm,
  nutritionBasicsFromForm,
  nutritionInputFromForms,
  safetyInputFromForm,
} from './nutritionForms';

test('medical answers contain each known condition and each medicine once', () => {
  // The list mixes an empty entry, a repeat and the unlisted `Dialysis`. Two codes are left, in
  // the order in which they first appear.
  const input = safetyInputFromForm({
    ...emptySafetyFormValues(),
    conditions: 'lipid_disorder,,kidney_disease,lipid_disorder,Dialysis',
    medications: 'متفورمین، لوزارتان,  متفورمین \nآسپرین',
    other_relevant_condition: '  ',
  });
  expect(input.conditions.map(({ code }) => code)).toEqual(['lipid_disorder', 'kidney_disease']);
  // Medicines are free text. A Persian comma, a Latin comma and a line break each separate two
  // names, and outer spaces don't make a name different, so the four entries give three names.
  expect(input.medications.map(({ name }) => name)).toEqual(['متفورمین', 'لوزارتان', 'آسپرین']);
  expect(input.other_relevant_condition).toBeNull();
});

test.each([
  [{ trains: false, days_per_week: '' }, []],
  [{ days_per_week: '۷' }, []],
  [{ days_per_week: '8' }, ['days_per_week']],
  [{ days_per_week: ' ', minutes_per_session: 'x' }, ['days_per_week', 'minutes_per_session']],
])('the exercise answers %j have the invalid fields %j', (change, fields) => {
  // The change is spread last, so that the first row can turn `trains` off again. That row has no
  // errors although its day count is empty.
  const form = { ...emptyExerciseFormValues(), trains: true, ...change };
  expect(Object.keys(exerciseFormErrors(form))).toEqual(fields);
});

test("exercise answers leave out all details when the member doesn't train", () => {
  expect(exerciseInputFromForm({ ...emptyExerciseFormValues(), days_per_week: '5' })).toEqual({ trains: false });
});

test.each(['1,500,000', '۱٬۵۰۰٬۰۰۰', '١٥٠٠٠٠٠'])('a budget of %s Toman is sent as 15,000,000 Rial', (budget) => {
  expect(isTomanText(budget)).toBe(true);
  const basics = { ...emptyNutritionBasicsFormValues(), monthly_food_budget_toman: budget };
  // One Toman is ten Rial: 1,500,000 × 10 = 15,000,000.
  expect(nutritionBasicsFromForm(basics).individual_monthly_food_budget_irr).toBe(15_000_000);
});

test.each(['', ',', '1500000.0', '۱۵۰۰۰۰۰٫۰', '1e6', '-5'])('%j is not a valid budget', (text) => {
  expect(isTomanText(text)).toBe(false);
});

test("nutrition answers are sent in the service's format, with a weekly rate only if one was given", () => {
  const basics = emptyNutritionBasicsFormValues();
  // The key must be absent: a null rate would still count as a property here.
  expect(nutritionBasicsFromForm(basics)).not.toHaveProperty('target_weight_change_kg_per_week');
  const preferences = { ...emptyNutritionPreferencesFormValues(), meals_per_day: '۵', snacks_per_day: '0' };
  // Five meals have no bucket of their own and fall into the highest one. The check-in time is
  // null because the daily check-in is off.
  expect(nutritionInputFromForms({ ...basics, target_weight_change_kg_per_week: '۰٫۵' }, preferences)).toMatchObject({
    target_weight_change_kg_per_week: 0.5,
    meals_per_day: 5,
    main_meal_count_bucket: 'four_or_more_main_meals',
    snack_count_bucket: 'zero_snacks',
    preferred_check_in_time: null,
  });
  expect(
    nutritionInputFromForms(basics, { ...preferences, daily_check_in_enabled: true }).preferred_check_in_time,
  ).toBe('21:00:00');
});

test('answers saved without catalogue lists and rate mode get empty lists and the safe mode', () => {
  // Taking the three keys out leaves a record like one that was stored without them.
  const { allergy_catalogue_items, intolerance_catalogue_items, weight_rate_mode, ...basics } = nutritionBasicsFromForm(
    emptyNutritionBasicsFormValues(),
  );
  const preferences = emptyNutritionPreferencesFormValues();
  expect(nutritionInputFromForms(nutritionBasicsFormValuesForState(basics), preferences)).toMatchObject({
    allergy_catalogue_items: [],
    intolerance_catalogue_items: [],
    weight_rate_mode: 'safe',
  });
});

test.each([
  ['', true],
  ['۰٫۵', true],
  ['2', true],
  ['0.2', false],
  ['0.5.5', false],
])('a weekly rate of %j is valid: %s', (text, isRate) => {
  expect(weeklyRateError(text) === null).toBe(isRate);
});
