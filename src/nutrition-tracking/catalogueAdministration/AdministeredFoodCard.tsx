/*
 * Shows a catalogue food to administrators, with its price ticket and four actions. The image,
 * price and delete buttons only ask the parent to open a sheet, while price research runs in the
 * card itself. `usePriceResearch` lays a newly found price over the listed one, and the merged
 * food goes to the card, the ticket and the sheets.
 */
import { memo } from 'react';
import { Button } from '@/design';
import { type CatalogueFood, type CatalogueFoodPrice } from '@/food-catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/food-catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { FoodCatalogueCard } from '../catalogue/FoodCatalogueCard';
import { AmberButton } from './AmberButton';
import { appliedPrice } from './foodPrice';
import { FoodPriceTicket } from './FoodPriceTicket';
import { type FoodSheetKind } from './useFoodSheets';
import { useCatalogueWrite } from './useCatalogueWrite';

type AdministeredFoodCardProps = {
  food: CatalogueFood;
  onDetails: (food: CatalogueFood) => void;
  onSheet: (kind: FoodSheetKind, food: CatalogueFood) => void;
};

/** A food's card with its price and the actions of an administrator. */
export const AdministeredFoodCard = memo(function AdministeredFoodCard({
  food: listed,
  onDetails,
  onSheet,
}: AdministeredFoodCardProps) {
  const research = usePriceResearch(listed);
  // The sheets get this merged food too, so the price sheet starts from the researched price and
  // not from the older listed one.
  const food = { ...listed, price: research.price };
  return (
    <FoodCatalogueCard
      actions={
        <>
          <Button
            label={food.image_url ? 'جایگزینی تصویر' : 'بارگذاری تصویر'}
            onPress={() => onSheet('image', food)}
            quiet
            variant="secondary"
          />
          <Button label="ویرایش قیمت" onPress={() => onSheet('price', food)} quiet variant="secondary" />
          <AmberButton
            disabled={research.isBusy}
            label={research.isBusy ? 'در حال استعلام…' : 'استعلام قیمت'}
            onPress={() => research.run()}
          />
          <Button label="حذف" onPress={() => onSheet('delete', food)} quiet variant="danger" />
        </>
      }
      food={food}
      onDetails={onDetails}
      price={<FoodPriceTicket failure={research.failure} isResearching={research.isBusy} price={food.price} />}
    />
  );
});

/**
 * `found` is a price or the message that says why there is none. `insteadOf` remembers which
 * listed price the research was meant to replace.
 */
type Research = { found: CatalogueFoodPrice | string; insteadOf: CatalogueFoodPrice | null | undefined };

/** Lets the service find and save a price. The card shows that price even if the list can't be refetched. */
function usePriceResearch({ slug, price: listedPrice }: CatalogueFood) {
  const api = useApi(createNutritionCatalogueApi);
  const { failure, reply, ...write } = useCatalogueWrite(
    () => ({
      send: async (): Promise<Research> => ({
        found: appliedPrice(await api.researchFoodPrice(slug, true), new Date()),
        insteadOf: listedPrice,
      }),
    }),
    `price research of ${slug}`,
  );
  // The result counts only while the list still holds the same price object as at the research.
  // Once a refetch brings another one, the listed price takes over and an old "not found" message
  // disappears too. A food listed with null keeps the found price for as long as it's listed with
  // null.
  const found = reply?.insteadOf === listedPrice ? reply?.found : undefined;
  return {
    ...write,
    price: typeof found === 'object' ? found : listedPrice,
    failure: typeof found === 'string' ? { message: found } : failure,
  };
}
