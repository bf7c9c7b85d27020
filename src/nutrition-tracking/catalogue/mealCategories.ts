/*
 * Lists the meal categories in the order in which the screen offers them, and finds their labels.
 * A category outside the list gets an empty label.
 */
import { type MealCategory } from '@/food-catalogue/catalogueRecords';

export const mealCatalogueCategories: readonly { value: MealCategory; label: string }[] = [
  { value: 'breakfast', label: 'صبحانه' },
  { value: 'lunch', label: 'ناهار' },
  { value: 'post_workout', label: 'پس از تمرین' },
  { value: 'snack', label: 'میان‌وعده' },
  { value: 'dinner', label: 'شام' },
];

export const mealCatalogueCategoryLabel = (category: string): string =>
  mealCatalogueCategories.find(({ value }) => value === category)?.label ?? '';
