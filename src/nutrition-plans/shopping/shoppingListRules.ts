import { formatPersianNumber } from '@/design/text/persianNumber';
import { type NutritionShoppingListRecord } from '../plans/nutritionPlanRecords';

export type ShoppingPriceVisibility = 'approved' | 'not_approved' | 'not_executable';

/** Prices show only in an approved list of a plan that can be followed. */
export function approvedShoppingPriceVisibility(
  { approval_status }: Pick<NutritionShoppingListRecord, 'approval_status'>,
  executable: boolean,
): ShoppingPriceVisibility {
  if (approval_status !== 'approved') return 'not_approved';
  return executable ? 'approved' : 'not_executable';
}

export const formatShoppingQuantity = (quantity: number | null | undefined): string =>
  Number.isFinite(quantity) ? formatPersianNumber(quantity!, { maximumFractionDigits: 1 }) : '—';

/** Drops `price_snapshot`, the internal details behind a price. */
export const toPublicShoppingList = (list: NutritionShoppingListRecord): NutritionShoppingListRecord => ({
  ...list,
  items: list.items.map((item) => {
    const { price_snapshot, ...shown }: typeof item & { price_snapshot?: unknown } = item;
    return shown;
  }),
});
