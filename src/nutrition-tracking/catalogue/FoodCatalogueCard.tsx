/*
 * Draws one catalogue food as a card: picture, names and calories on top, macros in a row below,
 * and buttons at the end. The figures come from helpers that work on the food record, so the card
 * does no nutrition arithmetic itself. The parent can add a price block and further buttons, and
 * it decides what opening the details means.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, Figure } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { RTL_CENTER_TEXT, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { figureText, isolated } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useWordRoom } from '@/design/text/wordRoom';
import { NutritionThumbnail } from '@/nutrition-plans/meals/NutritionThumbnail';
import { type CatalogueFood } from '@/food-catalogue/catalogueRecords';
import {
  foodCatalogueBasisLabel,
  foodCatalogueCalories,
  foodCatalogueCategoryLabel,
  foodCatalogueMacroRows,
  selectDefaultFoodPortion,
} from './foodValues';

/**
 * The card is wrapped in memo, which compares these props by identity. A parent must keep
 * onDetails stable and reuse the price and actions elements, or the card renders again with its
 * parent.
 */
type FoodCatalogueCardProps = {
  food: CatalogueFood;
  onDetails: (food: CatalogueFood) => void;
  /** Only administrators see `price` and `actions`. */
  price?: ReactNode;
  /**
   * Left out, price and actions render nothing. The price goes between the names and the macros,
   * the actions after the details button in the same wrapping row.
   */
  actions?: ReactNode;
};

/** One food, with the calories and macros of its default portion. */
export const FoodCatalogueCard = memo(function FoodCatalogueCard({
  food,
  onDetails,
  price,
  actions,
}: FoodCatalogueCardProps) {
  const calories = foodCatalogueCalories(food);
  const macros = foodCatalogueMacroRows(food);
  // Takes both names into account at the font size of the name style. The result stands before
  // styles.names in the style array, so the latter wins where both set the same property.
  const room = useWordRoom({ texts: [food.name_fa, food.name_en], fontSize: textStyles.name.fontSize, inset: 0 });
  // The calories with their label, and each macro with its own, are grouped as one accessible
  // element, so a screen reader reads number and meaning together. The divider goes on the start
  // side of cells after the first, which puts two lines between three cells. The test IDs contain
  // the food's id, and tests find cards by the prefix, so keep its form.
  return (
    <Card style={styles.card} testID={`food-card-${food.id}`}>
      <View style={styles.identity}>
        <NutritionThumbnail imageUrl={food.image_url} name={food.name_fa} shape="circle" size={56} />
        <View style={[room, styles.names]}>
          <Text style={textStyles.label}>{foodCatalogueCategoryLabel(food.category)}</Text>
          <Text accessibilityRole="header" aria-level={2} style={textStyles.name}>
            {withDirectionMark(food.name_fa)}
          </Text>
          <Text style={[textStyles.label, styles.latin]}>{isolated(food.name_en)}</Text>
          <Text style={textStyles.label}>{foodCatalogueBasisLabel(selectDefaultFoodPortion(food))}</Text>
        </View>
        <View accessible>
          <Figure value={calories.value} unit={calories.unit} />
          <Text style={textStyles.label}>{calories.label}</Text>
        </View>
      </View>
      {price}
      <View style={styles.macros} testID={`food-macro-strip-${food.id}`}>
        <CellRows
          cells={macros.map(({ code, label, value, unit }, index) => (
            <View key={code} accessible style={[styles.macro, index > 0 && styles.divided]}>
              <Text style={[textStyles.text, styles.value, RTL_CENTER_TEXT]}>{figureText(value, { unit })}</Text>
              <Text style={[textStyles.label, RTL_CENTER_TEXT]}>{label}</Text>
            </View>
          ))}
          columns={3}
          fontSize={textStyles.text.fontSize}
          gap={0}
          inset={spacing[1]}
          texts={macros.map(({ label }) => label)}
        />
      </View>
      <View style={styles.actions}>
        <Button
          accessibilityHint={food.name_fa}
          label="جزئیات بیشتر"
          onPress={() => onDetails(food)}
          quiet
          variant="secondary"
        />
        {actions}
      </View>
    </Card>
  );
});

const { colors, spacing, typography } = korvantaTokens;

/**
 * The names ask for a basis of 120 beside the 56-wide picture and then grow into free space. When
 * picture, names and calories don't fit side by side, the row wraps instead of squeezing them.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  identity: { ...RTL_ROW, alignItems: 'flex-start', columnGap: spacing[3], flexWrap: 'wrap' },
  names: { flexBasis: 120, flexGrow: 1, flexShrink: 1 },
  latin: { fontFamily: typography.fontFamily.bodyEnglish },
  macros: { borderBottomWidth: 1, borderColor: colors.line, borderTopWidth: 1, paddingVertical: spacing[3] },
  macro: { paddingHorizontal: spacing[1] },
  divided: { borderColor: colors.line, borderStartWidth: 1 },
  value: { fontWeight: typography.fontWeight.bold },
  actions: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
});
