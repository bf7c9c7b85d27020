import foodData from './data/foods.json';
import ingredientData from './data/ingredients.json';
import { type Food } from './foods';

/** By slug: the ingredients of foods whose names don't tell them. */
const lists: Partial<Record<string, string[]>> = ingredientData;
const ingredients = new Set(Object.values(ingredientData).flat());

const dishes = new Set([
  'غذاهای_ایرانی',
  'غذاهای_بین‌المللی',
  'سوپ_و_آش',
  'سالاد_و_پیش‌غذا',
  'نوشیدنی‌ها',
  'شیرینی_و_دسر',
  'تنقلات',
]);
/** Foods that are named after an ingredient but can be refused without it, such as «نان جو» and «جگر مرغ». */
const products =
  /^(پای|تخمه|جگر|دل|روغن|زبان|ژامبون|سالامی|سرکه|سس|سنگدان|سوسیس|سیرابی|قلوه|کالباس|مغز تخمه|مغز گوساله|مغز گوسفند|نان|همبرگر)( |$)/;

const isRecipe = ({ source }: Food) => source === foodData.sources.recipe;

/** Whether the name contains these whole words, the last one possibly with an ending («خرمای مضافتی»). */
const holdsWords = (name: string, words: string) =>
  [` ${words} `, ` ${words}ی `].some((part) => ` ${name} `.includes(part));

const isNamedAfter = ({ name_fa, category }: Food, ingredient: string) =>
  holdsWords(name_fa, ingredient) || (ingredient === 'گوشت' && category === 'گوشت_قرمز');

export const hasKnownIngredients = (food: Food) => !isRecipe(food) || food.slug in lists;

/** Poultry and its products contain no red meat: «گوشت مرغ», «سوسیس بوقلمون». */
const isPoultry = ({ name_fa, category }: Food) => category === 'poultry' || /(?<!و) (مرغ|بوقلمون)/.test(name_fa);

/**
 * What no other food may contain if someone refuses this one; after a reaction, that is each ingredient in its name.
 * Empty for a dish, which is refused alone.
 */
export function refusedIngredients(food: Food, isReaction: boolean): string[] {
  const named = [...ingredients].filter(
    (ingredient) => isNamedAfter(food, ingredient) && !(isReaction && ingredient === 'گوشت' && isPoultry(food)),
  );
  // «لوبیا سبز» is no other «لوبیا».
  const exact = named.filter((one) => !named.some((other) => other !== one && holdsWords(other, one)));
  const isIngredient = exact.length === 1 && !dishes.has(food.category) && !products.test(food.name_fa);
  if (isIngredient || (isReaction && exact.length > 0)) return exact;
  return isRecipe(food) ? [] : [food.name_fa];
}

export function containsIngredient(food: Food, ingredient: string): boolean {
  const list = ingredients.has(ingredient) && lists[food.slug];
  return list ? list.includes(ingredient) : isNamedAfter(food, ingredient);
}
