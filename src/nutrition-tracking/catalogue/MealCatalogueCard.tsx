/*
 * Draws a meal as a pressable summary and, when open, its ingredients with their permitted range
 * in grams. The card has no state of its own: the parent passes `isOpen` and receives the meal's
 * id through `onToggle`. The maps turn codes from the records into labels.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card, StateLabel } from '@/design';
import { announcedState } from '@/design/accessibility/announcedState';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, figureText, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { NutritionThumbnail } from '@/nutrition-plans/meals/NutritionThumbnail';
import { type CatalogueMeal } from '@/food-catalogue/catalogueRecords';
import { formatCatalogueDisplayNumber } from './foodValues';
import { mealCatalogueCategoryLabel } from './mealCategories';

/**
 * A status that isn't listed gives undefined, and the card then shows no status label. `as const`
 * keeps each `state` a literal type instead of a plain string.
 */
const verifications = new Map([
  ['draft', { label: 'پیش‌نویس', state: 'attention' } as const],
  ['verified', { label: 'تأییدشده', state: 'done' } as const],
  ['retired', { label: 'بازنشسته', state: 'idle' } as const],
]);

/**
 * A code that isn't listed is shown as it is, so an ingredient with a new role still says
 * something.
 */
const roles = new Map([
  ['carbohydrate', 'کربوهیدرات'],
  ['fat', 'چربی'],
  ['fibre', 'فیبر'],
  ['flavor_profile', 'طعم و چاشنی'],
  ['micronutrient_source', 'ریزمغذی‌ها'],
  ['none', 'بدون نقش'],
  ['primary_carb', 'کربوهیدرات اصلی'],
  ['primary_fat', 'چربی اصلی'],
  ['primary_protein', 'پروتئین اصلی'],
  ['protein', 'پروتئین'],
  ['vegetable_volume', 'حجم سبزیجات'],
]);

/**
 * `onToggle` receives the id, so that the parent can give the same function to all its cards.
 */
type MealCatalogueCardProps = { meal: CatalogueMeal; isOpen: boolean; onToggle: (mealId: string) => void };

/** One meal, which expands to show its ingredients. */
export function MealCatalogueCard({ meal, isOpen, onToggle }: MealCatalogueCardProps) {
  const verification = verifications.get(meal.verification_status);
  // The ingredient rows are mounted only while the card is open. An ingredient without a `food_id`
  // uses its position as the key, so that two of them don't get the same one.
  return (
    <Card style={styles.card} testID={`meal-card-${meal.id}`}>
      <Pressable
        accessibilityLabel={meal.name_fa}
        accessibilityRole="button"
        {...announcedState({ expanded: isOpen })}
        onPress={() => onToggle(meal.id)}
        style={({ pressed }) => [styles.summary, pressed && styles.pressed]}
        testID={`meal-card-${meal.id}-summary`}
      >
        <NutritionThumbnail imageUrl={meal.image_url} name={meal.name_fa} size={64} />
        <View style={styles.texts}>
          <Text style={textStyles.label}>{dottedFacts([meal.code, mealCatalogueCategoryLabel(meal.category)])}</Text>
          <Text style={textStyles.name}>{withDirectionMark(meal.name_fa)}</Text>
          {verification && <StateLabel {...verification} small />}
        </View>
        <AppIcon color={colors.aqua} name={isOpen ? 'chevronUp' : 'chevronDown'} />
      </Pressable>
      {isOpen && (
        <View style={styles.ingredients}>
          {meal.items.map((ingredient, index) => (
            <MealIngredientRow key={ingredient.food_id ?? index} ingredient={ingredient} />
          ))}
          <Text style={[textStyles.label, styles.note]}>مقادیر نهایی داخل این بازه توسط planner تعیین می‌شوند.</Text>
        </View>
      )}
    </Card>
  );
}

/**
 * The type is taken from the meal's own `items`, so it follows changes to that record. A null role
 * reads the same as the code `none`.
 */
function MealIngredientRow({ ingredient }: { ingredient: CatalogueMeal['items'][number] }) {
  const { food_name_fa, functional_role, min_grams, max_grams, is_required } = ingredient;
  // Only the upper limit gets the unit, so limits of 50 and 120 read as "50 to 120 grams". A limit
  // that is missing or not a number becomes a dash.
  const most = figureText(formatCatalogueDisplayNumber(max_grams), { unit: 'گرم' });
  return (
    <View style={styles.ingredient}>
      <View style={styles.texts}>
        <Text style={textStyles.text}>{withDirectionMark(food_name_fa)}</Text>
        <Text style={textStyles.label}>
          {functional_role === null ? 'بدون نقش' : (roles.get(functional_role) ?? functional_role)}
        </Text>
      </View>
      <View style={styles.amount}>
        <Text style={textStyles.text}>{unbroken(`${formatCatalogueDisplayNumber(min_grams)} تا ${most}`)}</Text>
        <Text style={textStyles.label}>{is_required ? 'الزامی' : 'اختیاری'}</Text>
      </View>
    </View>
  );
}

/**
 * The components above can use `colors` although it is declared below them, because they run only
 * after the module has loaded.
 */
const { colors, spacing } = korvantaTokens;

/**
 * The card has no padding and the summary has its own, so that the pressable area reaches the
 * card's edges. In `texts`, the zero basis with growth gives the names the width left by their
 * neighbours.
 */
const styles = StyleSheet.create({
  card: { padding: 0 },
  summary: {
    ...RTL_ROW,
    alignItems: 'center',
    borderRadius: korvantaTokens.radii.card,
    gap: spacing[3],
    padding: spacing[3],
  },
  pressed: { opacity: 0.8 },
  texts: { flexBasis: 0, flexGrow: 1, flexShrink: 1, gap: 2 },
  ingredients: { borderTopColor: colors.line, borderTopWidth: 1, paddingHorizontal: spacing[4] },
  ingredient: {
    ...RTL_ROW,
    borderBottomColor: colors.line,
    borderBottomWidth: 1,
    columnGap: spacing[3],
    flexWrap: 'wrap',
    paddingVertical: spacing[3],
  },
  amount: { alignItems: 'flex-end' },
  note: { paddingVertical: spacing[3] },
});
