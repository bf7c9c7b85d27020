/*
 * Shows one meal as a card that unfolds to its foods, nutrient figures and actions. The helpers
 * turn the meal's record into the title, the summary line and the chips, with a fallback where a
 * name, a role or a figure is missing. Apart from `meal`, the props are passed on untouched to
 * `MealActions`, which does the editing.
 */
import { StyleSheet, Text, View } from 'react-native';
import { DisclosureCard } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { getRowDirectionStyle, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { foodMeasurementBasisLabel } from '../foodMeasurementBasis';
import { nutritionNutrientLabel } from '../nutrients/nutrientLabel';
import { type NutritionPlanFood, type NutritionPlanMeal } from '../plans/nutritionPlanRecords';
import { formatNutritionPlanMoney } from '../plans/planMoney';
import { preparedRecipePresentation } from './preparedRecipe';
import { MealActions, type MealActionsProps } from './MealActions';
import { NutritionThumbnail } from './NutritionThumbnail';
import { PreparedRecipeSummary } from './PreparedRecipeSummary';

/** One meal of a day: its foods, its nutrients and the member's actions. */
export function NutritionMealCard({ meal, ...actions }: MealActionsProps) {
  const title = titleOf(meal);
  // A meal with an empty id gets no actions, because marks and edits refer to it by id. Foods
  // without an id get a key from slug and index, so two with the same slug stay distinct.
  return (
    <DisclosureCard
      frameless
      leading={<NutritionThumbnail imageUrl={meal.image_url} name={title} size={64} />}
      summary={summaryOf(meal)}
      title={title}
    >
      {meal.is_locked && <Text style={[textStyles.text, styles.locked]}>این وعده قفل شده است</Text>}
      {meal.foods.map((food, index) => (
        <MealFood key={food.food_id ?? `${food.slug} ${index}`} food={food} />
      ))}
      {meal.foods.length === 0 && (
        <Text style={textStyles.mutedText}>
          {meal.slot_role === 'free_meal'
            ? 'این مقدار، سهم برنامه‌ریزی‌شده وعده آزاد است؛ مصرف واقعی را جداگانه ثبت کن.'
            : 'جزئیات این وعده هنوز در دسترس نیست.'}
        </Text>
      )}
      <NutrientChips totals={meal.nutrient_totals} />
      {meal.id !== '' && <MealActions {...actions} meal={meal} />}
    </DisclosureCard>
  );
}

/**
 * The Persian name comes first, then the English one, then a generic label. A code `A1` with the
 * name `Soup` gives `A1 — Soup`; without a code only the name is left. The tests find the cards by
 * this dash.
 */
function titleOf({ meal_code, name_fa, name_en }: NutritionPlanMeal): string {
  const name = name_fa ?? name_en ?? 'وعده غذایی';
  return meal_code ? `${meal_code} — ${name}` : name;
}

const slotLabels = new Map([
  ['main_meal', 'وعده اصلی'],
  ['snack', 'میان‌وعده'],
  ['free_meal', 'وعده آزاد'],
  ['post_workout', 'پس از تمرین'],
]);

function summaryOf({ slot_role, target_distribution, nutrient_totals, cost_irr }: NutritionPlanMeal): string {
  // A free meal may list no foods, so its energy is the planned share from `target_distribution`.
  // A missing value on either path is shown as 0.
  const energy = slot_role === 'free_meal' ? target_distribution?.goal_calories : nutrient_totals.energy_kcal;
  return dottedFacts([
    slotLabels.get(slot_role) ?? 'وعده غذایی',
    figureText(energy ?? 0, { maximumFractionDigits: 2, unit: 'kcal' }),
    formatNutritionPlanMoney(cost_irr),
  ]);
}

function MealFood({ food }: { food: NutritionPlanFood }) {
  // Unlike the `??` in `titleOf`, `||` also falls back to English when the Persian name is an
  // empty string.
  const name = food.name_fa || food.name_en;
  return (
    <View style={styles.foodAndRecipe}>
      <View style={[styles.food, getRowDirectionStyle()]}>
        <NutritionThumbnail imageUrl={food.image_url} name={name} size={40} />
        <Text style={[textStyles.text, styles.foodName]}>{withDirectionMark(name)}</Text>
        <Text style={[textStyles.label, styles.grams]}>
          {dottedFacts([
            figureText(food.grams, { maximumFractionDigits: 2, unit: 'گرم' }),
            foodMeasurementBasisLabel(food.measurement_basis),
          ])}
        </Text>
      </View>
      <PreparedRecipeSummary summary={preparedRecipePresentation(food)} />
    </View>
  );
}

/**
 * The order here is the order on screen. A code needs an entry in this list to be shown, even if
 * the meal has a total for it.
 */
const MEAL_NUTRIENT_CHIP_CODES = [
  'energy_kcal',
  'protein_g',
  'carbohydrate_g',
  'fat_g',
  'total_fat_g',
  'fibre_g',
  'sodium_mg',
  'free_sugar_g',
  'saturated_fat_g',
];

/**
 * Reads the unit from the code's ending: `sodium_mg` gives mg, `protein_g` gives g. Anything
 * unrecognised also becomes g, so a code in another unit needs its own case here.
 */
function unitOf(code: string): string {
  if (code === 'energy_kcal') return 'kcal';
  return code.endsWith('_mg') ? 'mg' : 'g';
}

function NutrientChips({ totals }: { totals: NutritionPlanMeal['nutrient_totals'] }) {
  // Tests the type and not the truthiness, so a total of 0 keeps its chip while a missing or null
  // one is left out. If none remain, returning null also avoids an empty padded block.
  const codes = MEAL_NUTRIENT_CHIP_CODES.filter((code) => typeof totals[code] === 'number');
  if (codes.length === 0) return null;
  return (
    <View style={styles.nutrients}>
      <CellRows
        cells={codes.map((code) => (
          <View key={code} accessible>
            <Text style={textStyles.smallFigure}>
              {figureText(totals[code]!, { maximumFractionDigits: 2, unit: unitOf(code) })}
            </Text>
            <Text style={textStyles.label}>{nutritionNutrientLabel(code)}</Text>
          </View>
        ))}
        columns={2}
        fontSize={textStyles.smallFigure.fontSize}
        gap={spacing[3]}
        inset={0}
        texts={codes.map(nutritionNutrientLabel)}
      />
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

/**
 * `grams` doesn't shrink but is capped at half the row, and `foodName` takes the remaining width,
 * so a long name wraps instead of squeezing the amount.
 */
const styles = StyleSheet.create({
  locked: { color: colors.amber },
  foodAndRecipe: { gap: spacing[2] },
  food: { alignItems: 'center', gap: spacing[3] },
  foodName: { flex: 1 },
  grams: { flexShrink: 0, maxWidth: '50%' },
  nutrients: { paddingVertical: spacing[2] },
});
