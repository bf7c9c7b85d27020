/*
 * Gives catalogue records defaults field by field. Foods and targets are first filtered with
 * `isNamed` and then mapped, so a record that can't be identified is dropped, not patched. The
 * record mappers spread the original before their own fields: the repaired values win, and fields
 * they don't mention stay as the service sent them.
 */
import { recordsOf } from '@/core/checkedReply';
import { recordIn, textIn, textsIn } from '@/core/partialRecords';
import { readNumber } from '@/core/profile/answer';
import {
  type CatalogueFood,
  type CatalogueMeal,
  type CatalogueTarget,
  type FoodCataloguePage,
} from './catalogueRecords';

/** The `whole…` functions fill in fields that the service has left out, so that the screens can rely on them. */

/** A filter that drops records without an ID or a name. */
export const isNamed = ({ id, name_fa }: { id: string; name_fa: string }) => Boolean(textIn(id) && textIn(name_fa));

/**
 * Targets keep their ID in `target_id`, so it is renamed for `isNamed`. A `target_type` other than
 * 'meal' counts as 'food'.
 */
export const wholeTargets = (items: unknown): CatalogueTarget[] =>
  recordsOf<CatalogueTarget>(items)
    .filter((item) => isNamed({ id: item.target_id, name_fa: item.name_fa }))
    .map((item) => ({
      ...item,
      target_type: item.target_type === 'meal' ? 'meal' : 'food',
      name_en: textIn(item.name_en) ?? '',
      category: textIn(item.category),
      image_url: textIn(item.image_url),
    }));

/**
 * Nutrients without a code are dropped. `source` is rebuilt from its two texts, so other fields
 * inside it are lost.
 */
const wholeFood = (food: CatalogueFood): CatalogueFood => ({
  ...food,
  slug: textIn(food.slug) ?? '',
  name_en: textIn(food.name_en) ?? '',
  category: textIn(food.category) ?? '',
  image_url: textIn(food.image_url),
  macros: recordIn(food.macros) as CatalogueFood['macros'],
  nutrients: recordsOf<CatalogueFood['nutrients'][number]>(food.nutrients).filter((each) => textIn(each.nutrient_code)),
  portions: recordsOf(food.portions),
  allergen_tags: textsIn(food.allergen_tags),
  source: { name: textIn(food.source?.name) ?? '', reference: textIn(food.source?.reference) ?? '' },
});

export function wholeFoodPage(page: FoodCataloguePage): Required<FoodCataloguePage> {
  // This filtered list also supplies the fallbacks below. Without a `total` or `page_size` from
  // the service, 5 remaining foods give 5 for both, while none give a total of 0 and a page size
  // of 1.
  const items = recordsOf<CatalogueFood>(page.items).filter(isNamed).map(wholeFood);
  return {
    items,
    total: readNumber(page.total) ?? items.length,
    page: readNumber(page.page) ?? 1,
    page_size: readNumber(page.page_size) ?? Math.max(1, items.length),
    categories: textsIn(page.categories),
  };
}

/**
 * Doesn't check the meal's own ID and name; the caller filters with `isNamed` first. Items without
 * a name stay in the meal with an empty one.
 */
export const wholeMeal = (meal: CatalogueMeal): CatalogueMeal => ({
  ...meal,
  code: textIn(meal.code) ?? '',
  image_url: textIn(meal.image_url),
  items: recordsOf<CatalogueMeal['items'][number]>(meal.items).map((item) => ({
    ...item,
    food_name_fa: textIn(item.food_name_fa) ?? '',
    functional_role: textIn(item.functional_role),
  })),
});
