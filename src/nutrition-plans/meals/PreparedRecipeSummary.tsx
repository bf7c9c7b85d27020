/*
 * Renders a card with a status label, the nutrients and the cost of a prepared recipe. The values
 * arrive already selected in `summary`; the card only formats them and leaves out those that are
 * null.
 */
import { StyleSheet, Text, View } from 'react-native';
import { StateLabel } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { nutritionNutrientLabel } from '../nutrients/nutrientLabel';
import { formatNutritionPlanMoney } from '../plans/planMoney';
import { formatNutritionNumber } from '../nutritionNumber';
import { type preparedRecipePresentation } from './preparedRecipe';

/**
 * Follows the return type of `preparedRecipePresentation`, null included, so the card's props
 * change along with that function.
 */
type PreparedRecipeSummaryProps = { summary: ReturnType<typeof preparedRecipePresentation> };

/** Nutrients and cost of 100 grams of a prepared recipe; renders nothing for a plain food. */
export function PreparedRecipeSummary({ summary }: PreparedRecipeSummaryProps) {
  if (!summary) return null;
  // Only null hides a value. A cost of 0 or 0 grams of protein still gets its text, which a plain
  // truthiness test would drop. Only the status 'estimated' gets the attention label; any other
  // status is shown as confirmed.
  const { status, nutrients, costIrrPer100g } = summary;
  return (
    <View style={styles.recipe}>
      <View style={[styles.heading, getRowDirectionStyle()]}>
        <Text style={[textStyles.text, styles.title]}>خلاصه دستور آماده</Text>
        {status === 'estimated' ? (
          <StateLabel label="تخمینی" small state="attention" />
        ) : (
          <StateLabel label="تأیید شده" small state="done" />
        )}
      </View>
      <View style={[styles.nutrients, getRowDirectionStyle()]}>
        {nutrients.map(
          ({ code, value }) =>
            value !== null && (
              <Text key={code} style={textStyles.label}>
                {nutritionNutrientLabel(code)}: {formatNutritionNumber(value)}
              </Text>
            ),
        )}
      </View>
      {costIrrPer100g !== null && (
        <Text style={textStyles.label}>{formatNutritionPlanMoney(costIrrPer100g)} در ۱۰۰ گرم</Text>
      )}
    </View>
  );
}

const { colors, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  recipe: {
    backgroundColor: colors.surfaceHighlight,
    borderRadius: radii.medium,
    gap: spacing[1],
    padding: spacing[3],
  },
  heading: { alignItems: 'center', gap: spacing[3], justifyContent: 'space-between' },
  title: { flexShrink: 1, fontWeight: typography.fontWeight.bold },
  nutrients: { columnGap: spacing[3], flexWrap: 'wrap' },
});
