import { type ReactElement, useCallback, useState } from 'react';
import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import { DeleteFoodSheet } from './DeleteFoodSheet';
import { FoodImageSheet } from './FoodImageSheet';
import { PriceOverrideSheet } from './PriceOverrideSheet';

export type FoodSheetKind = 'image' | 'price' | 'delete';

/** `at` is the sheet's React key: a new one each time, so that no input carries over if one sheet replaces another. */
type OpenSheet = { at: number; kind: FoodSheetKind; food: CatalogueFood };

/** The sheets in which administrators change a food. */
export function useFoodSheets(onDeleted: () => void) {
  const [openSheet, setOpenSheet] = useState<OpenSheet | null>(null);

  function sheetOf({ at, kind, food }: OpenSheet): ReactElement {
    const onClose = () => setOpenSheet(null);
    switch (kind) {
      case 'image':
        return <FoodImageSheet key={at} food={food} onClose={onClose} />;
      case 'price':
        return <PriceOverrideSheet key={at} food={food} onClose={onClose} />;
      case 'delete':
        return <DeleteFoodSheet key={at} food={food} onClose={onClose} onDeleted={onDeleted} />;
    }
  }

  return {
    sheet: openSheet && sheetOf(openSheet),
    openSheet: useCallback(
      (kind: FoodSheetKind, food: CatalogueFood) => setOpenSheet({ at: Date.now(), kind, food }),
      [],
    ),
  };
}
