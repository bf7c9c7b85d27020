import { type ReactElement, useState } from 'react';
import { type CatalogueFood } from '@/profile-onboarding/catalogue/catalogueRecords';
import { AddFoodSheet } from './AddFoodSheet';
import { AmberButton } from './AmberButton';
import { DeleteFoodSheet } from './DeleteFoodSheet';
import { FoodImageSheet } from './FoodImageSheet';
import { PriceOverrideSheet } from './PriceOverrideSheet';

export type FoodSheetKind = 'image' | 'price' | 'delete';

/** One opening of a sheet; the next one is another, also for the same food. */
type OpenSheet = { at: number } & ({ kind: 'add' } | { kind: FoodSheetKind; food: CatalogueFood });

type CatalogueAdministrationOptions = {
  /** The page on screen has one food left and isn't the first. */
  isOnlyFoodOfLaterPage: boolean;
  onPageEmptied: () => void;
};

/** What administrators see and do in the food catalogue besides what everybody does. */
export function useCatalogueAdministration({ isOnlyFoodOfLaterPage, onPageEmptied }: CatalogueAdministrationOptions) {
  const [openSheet, setOpenSheet] = useState<OpenSheet | null>(null);

  function sheetOf(sheet: OpenSheet): ReactElement {
    const onClose = () => setOpenSheet(null);
    switch (sheet.kind) {
      case 'add':
        return <AddFoodSheet key={sheet.at} onClose={onClose} />;
      case 'image':
        return <FoodImageSheet key={sheet.at} onClose={onClose} food={sheet.food} />;
      case 'price':
        return <PriceOverrideSheet key={sheet.at} onClose={onClose} food={sheet.food} />;
      case 'delete':
        return (
          <DeleteFoodSheet
            key={sheet.at}
            food={sheet.food}
            onClose={onClose}
            onDeleted={() => {
              if (isOnlyFoodOfLaterPage) onPageEmptied();
            }}
          />
        );
    }
  }

  return {
    sheet: openSheet && sheetOf(openSheet),
    addButton: (
      <AmberButton isFilled label="+ افزودن ماده غذایی" onPress={() => setOpenSheet({ at: Date.now(), kind: 'add' })} />
    ),
    openSheet: (kind: FoodSheetKind, food: CatalogueFood) => setOpenSheet({ at: Date.now(), kind, food }),
  };
}
