/*
 * Adds up the grams of each food over all days of a plan, then converts every sum into a buying
 * unit with a rounded quantity and a cost. Foods are merged by slug and listed in the order in
 * which they first appear.
 */
import { openFoods } from '../foods/foods';
import { type ServiceContext } from '../serviceContext';
import { type Revision } from './planRevisions';

const units = { IRR_PER_KG: 'کیلوگرم', IRR_PER_LITER: 'لیتر', IRR_PER_UNIT: 'عدد' };
const smallUnits = new Map([
  ['کیلوگرم', 'گرم'],
  ['لیتر', 'میلی‌لیتر'],
]);

/** In everyday units: grams below a kilogram, millilitres below a litre, and only whole pieces. */
function shoppingQuantity(quantity: number, unit: string) {
  // Pieces have no smaller unit, so 2.1 becomes 3. Below one kilogram or litre the amount is
  // rounded to steps of 5 and is at least 5: 0.123 gives 125. From one upwards one decimal is
  // kept, so 1.26 gives 1.3.
  const smallUnit = smallUnits.get(unit);
  if (!smallUnit) return { required_quantity: Math.ceil(quantity), canonical_unit: unit };
  return quantity < 1
    ? { required_quantity: Math.max(5, Math.round(quantity * 200) * 5), canonical_unit: smallUnit }
    : { required_quantity: Math.round(quantity * 10) / 10, canonical_unit: unit };
}

/** The foods for one week of the plan, each listed once. */
export function shoppingList(context: ServiceContext, plan: Revision) {
  const foods = context.shared(openFoods);
  const grams = new Map<string, number>();
  for (const food of plan.days.flatMap(({ meals }) => meals.flatMap((meal) => meal.foods))) {
    grams.set(food.slug, (grams.get(food.slug) ?? 0) + food.grams);
  }
  const items = [...grams].map(([slug, amount]) => {
    const food = foods.bySlug(slug)!;
    const { price, unitGrams } = food;
    // With unitGrams of 50, 150 g make 3 units; without it a unit weighs 1000 g. The cost uses
    // this unrounded quantity.
    const quantity = amount / (unitGrams ?? 1000);
    return {
      food_id: food.id,
      name_fa: food.name_fa,
      name_en: food.name_en,
      ...shoppingQuantity(quantity, price ? units[price.reference_unit] : 'کیلوگرم'),
      cost_irr: price ? Math.round(quantity * Number(price.reference_price_irr)) : 0,
      price_snapshot: price,
    };
  });
  // A plan without a review counts as approved here. A rejected one is pending_review but carries
  // no warning.
  const isApproved = !plan.review || plan.review.status === 'approved';
  return {
    approval_status: isApproved ? 'approved' : 'pending_review',
    items,
    total_cost_irr: items.reduce((sum, { cost_irr }) => sum + cost_irr, 0),
    warning_codes: isApproved || plan.review?.status === 'rejected' ? [] : ['PHYSICIAN_REVIEW_REQUIRED'],
  };
}
