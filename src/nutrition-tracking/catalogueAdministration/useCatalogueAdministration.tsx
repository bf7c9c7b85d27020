import { useQueryClient } from '@tanstack/react-query';
import { type ReactElement, useRef, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { untilGone, writeOnce } from '@/core/errors/lostAnswers';
import { Button } from '@/design';
import { announce } from '@/design/accessibility/announce';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood, type FoodPrice } from '@/profile-onboarding/catalogue/catalogueRecords';
import { createNutritionCatalogueApi } from '@/profile-onboarding/catalogue/nutritionCatalogueApi';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { AddFoodSheet } from './AddFoodSheet';
import { resolveAdminNutritionError } from './AdminNutritionErrorNotice';
import { DeleteFoodSheet } from './DeleteFoodSheet';
import { FoodImageSheet } from './FoodImageSheet';
import { appliedPrice } from './foodPrice';
import { type FoodPriceResearchState, FoodPriceTicket } from './FoodPriceTicket';
import { PriceOverrideSheet } from './PriceOverrideSheet';

/** One opening of a sheet; the next one is another, also for the same food. */
type OpenSheet = { kind: 'add' } | { kind: 'image' | 'price' | 'delete'; food: CatalogueFood };

type CatalogueAdministrationOptions = {
  /** The page on screen has one food left and isn't the first. */
  isOnlyFoodOfLaterPage: boolean;
  onPageEmptied: () => void;
};

/** What administrators see and do in the food catalogue besides what everybody does. */
export function useCatalogueAdministration({ isOnlyFoodOfLaterPage, onPageEmptied }: CatalogueAdministrationOptions) {
  const api = useApi(createNutritionCatalogueApi);
  const queryClient = useQueryClient();
  const [openSheet, setOpenSheet] = useState<OpenSheet | null>(null);
  const [research, setResearch] = useState<Record<string, FoodPriceResearchState>>({});
  const researched = useRef(new Set<string>());
  /** Prices that the service has just applied, by slug; they stand until the price is set by hand. */
  const [appliedPrices, setAppliedPrices] = useState<Record<string, FoodPrice | undefined>>({});

  const refreshFoods = () => queryClient.invalidateQueries({ queryKey: nutritionKeys.foodCatalogue({}).slice(0, 2) });

  const withPrice = (food: CatalogueFood): CatalogueFood => ({
    ...food,
    price: appliedPrices[food.slug] ?? food.price,
  });

  async function researchPrice({ slug }: CatalogueFood) {
    if (researched.current.has(slug)) return;
    researched.current.add(slug);
    const show = (state: FoodPriceResearchState) => setResearch((states) => ({ ...states, [slug]: state }));
    show('researching');
    try {
      const price = appliedPrice(await api.researchFoodPrice(slug, true), new Date());
      show(typeof price === 'string' ? { error: price } : undefined);
      if (typeof price !== 'string') setAppliedPrices((prices) => ({ ...prices, [slug]: price }));
    } catch (error) {
      show({ error: resolveAdminNutritionError(error) });
    } finally {
      researched.current.delete(slug);
    }
  }

  function sheetOf(sheet: OpenSheet): ReactElement {
    const onClose = () => setOpenSheet(null);
    /** A late answer leaves the sheet alone that was opened meanwhile. */
    const finish = (message: string) => {
      setOpenSheet((current) => (current === sheet ? null : current));
      announce(message);
    };
    if (sheet.kind === 'add') {
      return (
        <AddFoodSheet
          onClose={onClose}
          onSave={async (food) => {
            await writeOnce(
              () => api.saveCatalogueFood(food),
              () => api.getAdminFoodCatalogue({ query: food.name_en }),
              ({ items }) => items.some(({ slug }) => slug === food.slug),
            );
            finish('ماده غذایی اضافه شد.');
            void refreshFoods();
          }}
        />
      );
    }
    const { slug } = sheet.food;
    switch (sheet.kind) {
      case 'image':
        return (
          <FoodImageSheet
            food={sheet.food}
            onClose={onClose}
            onSave={async (image) => {
              await api.uploadCatalogueFoodImage(slug, image);
              finish('تصویر ذخیره شد.');
              void refreshFoods();
            }}
          />
        );
      case 'price':
        return (
          <PriceOverrideSheet
            food={sheet.food}
            onClose={onClose}
            onResearch={() => api.researchFoodPrice(slug)}
            onSave={async (price) => {
              await api.saveFoodPriceOverride(slug, price);
              setAppliedPrices((prices) => ({ ...prices, [slug]: undefined }));
              finish('قیمت ذخیره شد.');
              void refreshFoods();
            }}
          />
        );
      case 'delete':
        return (
          <DeleteFoodSheet
            food={sheet.food}
            onClose={onClose}
            onDelete={async () => {
              await untilGone(api.deleteCatalogueFood(slug));
              finish('ماده غذایی حذف شد.');
              await refreshFoods();
              if (isOnlyFoodOfLaterPage) onPageEmptied();
            }}
          />
        );
    }
  }

  return {
    sheet: openSheet && sheetOf(openSheet),
    addButton: <AmberButton isFilled label="+ افزودن ماده غذایی" onPress={() => setOpenSheet({ kind: 'add' })} />,
    /** What the card of a food has besides. */
    partsOf(listed: CatalogueFood) {
      const food = withPrice(listed);
      const state = research[food.slug];
      const isResearching = state === 'researching';
      const open = (kind: 'image' | 'price' | 'delete') => () => setOpenSheet({ kind, food });
      return {
        price: <FoodPriceTicket price={food.price} research={state} />,
        actions: (
          <>
            <Button
              label={food.image_url ? 'جایگزینی تصویر' : 'بارگذاری تصویر'}
              onPress={open('image')}
              quiet
              variant="secondary"
            />
            <Button label="ویرایش قیمت" onPress={open('price')} quiet variant="secondary" />
            <AmberButton
              disabled={isResearching}
              label={isResearching ? 'در حال استعلام…' : 'استعلام قیمت'}
              onPress={() => researchPrice(food)}
            />
            <Button label="حذف" onPress={open('delete')} quiet variant="danger" />
          </>
        ),
      };
    },
  };
}

type AmberButtonProps = { label: string; onPress: () => void; disabled?: boolean; isFilled?: boolean };

/** For what only administrators do. */
function AmberButton({ label, isFilled = false, ...pressable }: AmberButtonProps) {
  return (
    <Button
      {...pressable}
      label={label}
      quiet={!isFilled}
      style={isFilled ? styles.filled : styles.outlined}
      variant="ghost"
    >
      <Text style={isFilled ? styles.darkLabel : styles.amberLabel}>{label}</Text>
    </Button>
  );
}

const { colors } = korvantaTokens;

const styles = StyleSheet.create({
  filled: { backgroundColor: colors.amber, borderColor: colors.amber },
  outlined: { borderColor: colors.amber },
  amberLabel: { color: colors.amber },
  darkLabel: { color: colors.canvas },
});
