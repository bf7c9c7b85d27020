/*
 * Shows one food in a sheet that is visible as long as `food` isn't null. The outer component
 * remembers the last food, and the inner one holds the choice between the usual portion and 100
 * grams. That choice sets both the text naming the basis and the portion to which the nutrient
 * rows are scaled.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, ChoiceCells, LabelValueRow, Sheet } from '@/design';
import { dottedFacts, figureText, isolated } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import {
  foodCatalogueBasisLabel,
  foodCatalogueNutrientRows,
  formatCatalogueDisplayNumber,
  selectDefaultFoodPortion,
} from './foodValues';
import { isWebLink, openWebLink } from './openWebLink';

type FoodDetailsSheetProps = { food: CatalogueFood | null; onClose: () => void };

/** A food's nutrients, allergens and source. */
export function FoodDetailsSheet({ food, onClose }: FoodDetailsSheetProps) {
  // Keeps the food visible during the sheet's closing animation.
  const [shown, setShown] = useState(food);
  // Done during rendering and not in an effect, so that the previous food isn't drawn first when
  // another one is opened. Null is skipped, which leaves the last food in place.
  if (food && food !== shown) setShown(food);
  return (
    <Sheet onClose={onClose} title={shown?.name_fa ?? 'جزئیات ماده غذایی'} visible={food !== null}>
      {shown && <FoodDetails key={shown.id} food={shown} onClose={onClose} />}
    </Sheet>
  );
}

function FoodDetails({ food, onClose }: { food: CatalogueFood; onClose: () => void }) {
  // Another food starts with its portion again, because the parent uses the food's id as the key.
  const [basis, setBasis] = useState<'portion' | 'hundred'>('portion');
  const portion = selectDefaultFoodPortion(food);
  // Null means 100 grams, whether chosen or because the food has no portion. It has to be passed
  // on to the nutrient rows as null, since leaving the argument out would select the default
  // portion.
  const shownPortion = basis === 'portion' ? portion : null;
  const allergens = food.allergen_tags ?? [];
  // The weight is rounded to whole grams for this text only: 14.6 is shown as 15, while the rows
  // are scaled by 14.6.
  const facts = shownPortion && [
    foodCatalogueBasisLabel(shownPortion),
    `${shownPortion.label_fa} ≈ ${figureText(formatCatalogueDisplayNumber(shownPortion.grams, 0), { unit: 'گرم' })}`,
  ];
  return (
    <>
      <View>
        <Text style={textStyles.eyebrow}>ریزمغذی‌ها</Text>
        <Text style={[textStyles.label, styles.latin]}>{isolated(food.name_en)}</Text>
      </View>
      <View style={styles.basis}>
        {portion && (
          <>
            <Text style={textStyles.text}>واحد معمول</Text>
            <ChoiceCells
              accessibilityLabel="واحد معمول"
              onChange={setBasis}
              options={[
                { value: 'portion', label: portion.label_fa || 'واحد معمول' },
                { value: 'hundred', label: '۱۰۰ گرم' },
              ]}
              selectedValue={basis}
            />
          </>
        )}
        <Text style={textStyles.mutedText}>{facts ? dottedFacts(facts) : foodCatalogueBasisLabel(null)}</Text>
      </View>
      <View>
        <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
          همه مواد مغذی
        </Text>
        {foodCatalogueNutrientRows(food, shownPortion).map(({ code, label, value, unit }, index) => (
          <LabelValueRow key={code} divided={index > 0} label={label} value={figureText(value, { unit })} />
        ))}
      </View>
      {allergens.length > 0 && (
        <View>
          <Text style={textStyles.label}>آلرژن‌ها</Text>
          <Text style={textStyles.text}>{allergens.join('، ')}</Text>
        </View>
      )}
      <Text style={textStyles.mutedText}>منبع: {food.source.name}</Text>
      {isWebLink(food.source.reference) && (
        <Button label="مشاهده منبع" onPress={() => openWebLink(food.source.reference)} variant="ghost" />
      )}
      <Button label="بستن" onPress={onClose} variant="ghost" />
    </>
  );
}

const { spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  latin: { fontFamily: typography.fontFamily.bodyEnglish },
  basis: { gap: spacing[2] },
});
