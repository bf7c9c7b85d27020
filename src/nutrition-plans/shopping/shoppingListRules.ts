import { formatPersianNumber } from '@/design/text/persianNumber';
import { type NutritionShoppingListRecord } from '../plans/nutritionPlanRecords';

export type ShoppingPriceVisibility = 'approved' | 'not_approved' | 'not_executable';

/** Prices are for lists that may be bought: approved, of a plan that may be followed. */
export function approvedShoppingPriceVisibility(
  { approval_status }: Pick<NutritionShoppingListRecord, 'approval_status'>,
  executable: boolean,
): ShoppingPriceVisibility {
  if (approval_status !== 'approved') return 'not_approved';
  return executable ? 'approved' : 'not_executable';
}

export const formatShoppingQuantity = (quantity: number | null | undefined): string =>
  Number.isFinite(quantity) ? formatPersianNumber(quantity!, { maximumFractionDigits: 1 }) : '—';

/** What the prices were made of stays between client and service. */
export const toPublicShoppingList = (list: NutritionShoppingListRecord): NutritionShoppingListRecord => ({
  ...list,
  items: list.items.map((item) => {
    const { price_snapshot, ...shown }: typeof item & { price_snapshot?: unknown } = item;
    return shown;
  }),
});
