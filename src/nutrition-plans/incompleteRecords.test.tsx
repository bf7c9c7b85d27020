/*
 * Renders the nutrition pages with answers that lack most of their fields and checks that the rest
 * still appears. Each row replaces the answer of one path, from a whole plan down to a single
 * food, and names a text that must be visible. The bodies also hold empty objects, nulls and
 * values of the wrong type, which must not break the page.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { openScreen } from '@/testing/openScreen';
import { planIds } from '../../sample-service/lives/planIds';
import { people } from '../../sample-service/people';
import { NutritionPlanScreen } from './plans/NutritionPlanScreen';
import { NutritionFoundationScreen } from './today/NutritionFoundationScreen';

/**
 * One element serves several rows; each test renders it anew, so no state passes from one to the
 * next.
 */
const plans = <NutritionPlanScreen />;
const NUTRITION = '/api/v1/nutrition';
const LATEST = `${NUTRITION}/plans/latest`;
/**
 * The least that the rows build on: an id and the mark that the plan is visible. Rows about days
 * and meals spread it and add only what they test.
 */
const plan = { id: 'plan', is_user_visible: true };
/**
 * Has no foods or nutrients. The row about foods adds a list to it, in which one food has only a
 * name and the other nothing.
 */
const meal = { id: 'lunch', name_fa: 'خوراک لوبیا' };

// Response bodies with most fields missing, also in the records inside them.
test.each([
  { what: 'a plan', page: plans, path: LATEST, body: plan, sight: 'برای این نسخه هنوز روزی ثبت نشده است.' },
  { what: 'a day', page: plans, path: LATEST, body: { ...plan, days: [{}, null] }, sight: 'جمع روز' },
  {
    what: 'a meal',
    page: plans,
    path: LATEST,
    body: { ...plan, warning_codes: 'none', nutrients: { protein: {} }, days: [{ meals: [meal, {}, 'snack'] }] },
    sight: 'خوراک لوبیا',
  },
  {
    what: 'a food',
    page: plans,
    path: LATEST,
    body: { ...plan, days: [{ meals: [{ ...meal, foods: [{ name_fa: 'لوبیا' }, {}] }] }] },
    sight: 'لوبیا',
  },
  {
    what: 'an older version',
    page: plans,
    path: `${NUTRITION}/plans/history`,
    body: [{ id: 'old' }, { revision: 2 }, null],
    sight: 'نسخه قبلی',
  },
  {
    what: 'a choice of versions',
    page: plans,
    path: `${NUTRITION}/plan-bundles/latest`,
    body: { bundle_id: 'b', ideal_plan: { id: 'i' }, budget_plan: { id: 'b' }, comparison: { show_ideal_plan: true } },
    sight: 'نسخه ایده‌آل',
  },
  {
    what: 'a shopping list',
    page: plans,
    path: `${NUTRITION}/plans/${planIds('nutrition', people.both.id, 1).planId}/shopping-list`,
    body: { items: [{ food_id: 'beans', name_fa: 'لوبیای قرمز' }, {}, 3] },
    sight: 'لوبیای قرمز',
  },
  {
    what: 'an estimate',
    page: <NutritionFoundationScreen />,
    path: `${NUTRITION}/estimates/current`,
    body: { targets: { tdee: null, protein: {} }, micronutrients: { iron_mg: {} } },
    sight: 'مرجع ریزمغذی‌ها',
  },
])('$what renders when most of its fields are missing', async ({ page, path, body, sight }) => {
  // The fault is there before the page opens, so even the first request gets the reduced body. Its
  // status is 200, so the page treats it as a success and has to cope with the gaps itself.
  const app = await openScreen(page, { as: 'both', faults: [{ path, answer: { status: 200, body } }] });
  // Expands all cards, down to the foods of a meal.
  for (let depth = 0; depth < 2; depth++) {
    // The query finds only the cards that are collapsed at this moment. Cards that appear when one
    // of them opens are left to the next round, hence the two rounds.
    for (const card of screen.queryAllByRole('button', { expanded: false })) fireEvent.press(card);
    // Lets the content of the opened cards load before the next round looks for more.
    await app.wait();
  }
  // Allows several matches, because a text can occur in more than one card. A string matches the
  // whole text, so the name of the food isn't confused with the longer name of the meal.
  expect(screen.getAllByText(sight).length).toBeGreaterThan(0);
});
