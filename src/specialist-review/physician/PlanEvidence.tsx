/*
 * Provides two folding cards of facts about a plan: one on the data it was built from, its budget
 * and its warnings, the other on its nutrients with a validation label for each. Both work from
 * the plan alone and offer no actions. Snapshots are judged only by their number of keys; their
 * content is not looked into.
 */
import { StyleSheet, Text, View } from 'react-native';
import { reviewDisclosureDefaultExpanded, reviewDisclosureKeys } from '@/core/reviews/reviewDisclosure';
import { DisclosureCard, StateLabel } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { nutritionNutrientLabel } from '@/nutrition-plans/nutrients/nutrientLabel';
import { type NutritionPlan, type NutritionPlanNutrient } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { nutrientValidation } from './physicianReviewRules';

/**
 * A status other than these two gets the text for a budget still being checked, which is supplied
 * where the map is read.
 */
const budgetLabels = new Map([
  ['within_budget', 'در محدوده بودجه'],
  ['over_budget', 'بیش از بودجه'],
]);

/**
 * Counts top-level keys and takes null and undefined as empty: `{ a: 1, b: { c: 2 } }` gives 2 and
 * `null` gives 0. For the price and food data, one key is enough to select the first of their two
 * texts.
 */
const sizeOf = (record: object | null | undefined) => Object.keys(record ?? {}).length;

/** Summarizes the data behind the plan, its budget status and its warnings. */
export function PlanEvidence({ plan }: { plan: NutritionPlan }) {
  const warnings = plan.warning_codes.length;
  // Each line also serves as its own React key below. That works because each begins with a
  // different fixed label, which a new line needs as well.
  const lines = [
    `دادهٔ ورودی نسخه: ${formatPersianNumber(sizeOf(plan.input_snapshot))} مورد ثبت‌شده`,
    `وضعیت بودجه: ${budgetLabels.get(plan.budget_status) ?? 'در حال بررسی بودجه'}`,
    `منشأ قیمت: ${sizeOf(plan.price_snapshot) > 0 ? 'snapshot ثبت‌شده' : 'ثبت نشده'}`,
    `منشأ دادهٔ غذایی: ${sizeOf(plan.food_data_manifest) > 0 ? 'manifest معتبر' : 'نیازمند بررسی'}`,
    `هشدارهای نسخه: ${warnings > 0 ? `${formatPersianNumber(warnings)} مورد` : 'ندارد'}`,
  ];
  return (
    <DisclosureCard
      defaultExpanded={reviewDisclosureDefaultExpanded(reviewDisclosureKeys.physicianEvidence)}
      icon="shield"
      summary="داده‌های مبنا و وضعیت کنترل‌های نسخه"
      title="پروفایل، ایمنی، بودجه و منشأ داده"
    >
      {lines.map((line) => (
        <Text key={line} style={textStyles.text}>
          {line}
        </Text>
      ))}
      <Text style={textStyles.mutedText}>نسخه‌های فرمول و سیاست علمی در پرونده ثبت شده‌اند.</Text>
    </DisclosureCard>
  );
}

export function NutrientValidation({ plan }: { plan: NutritionPlan }) {
  // A plan without nutrients still gets its card, with a count of 0 and a sentence saying that no
  // data is recorded.
  const nutrients = Object.values(plan.nutrients ?? {});
  return (
    <DisclosureCard
      defaultExpanded={reviewDisclosureDefaultExpanded(reviewDisclosureKeys.physicianNutrients)}
      icon="nutrition"
      summary={`${formatPersianNumber(nutrients.length)} شاخص ثبت‌شده`}
      title="وضعیت مواد مغذی"
    >
      {nutrients.length === 0 && <Text style={textStyles.mutedText}>دادهٔ اعتبارسنجی مواد مغذی ثبت نشده است.</Text>}
      {nutrients.map((nutrient, index) => (
        <NutrientRow key={nutrient.nutrient_code} divided={index > 0} nutrient={nutrient} />
      ))}
    </DisclosureCard>
  );
}

/**
 * `accessible` joins the name, amount and status into one stop for a screen reader. `total_fat_g`
 * gets its name here, before the shared label function is asked. The caller sets `divided` from
 * the second row on, so a line falls between rows and not above the first.
 */
function NutrientRow({ nutrient, divided }: { nutrient: NutritionPlanNutrient; divided: boolean }) {
  const { nutrient_code, planned, unit, status } = nutrient;
  return (
    <View accessible style={[styles.nutrient, divided && styles.divided]}>
      <View style={styles.amount}>
        <Text style={textStyles.text}>
          {nutrient_code === 'total_fat_g' ? 'چربی' : nutritionNutrientLabel(nutrient_code)}
        </Text>
        <Text style={textStyles.label}>{figureText(planned, { unit })}</Text>
      </View>
      <StateLabel {...nutrientValidation(status)} small />
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

/**
 * When the name and status do not fit side by side, the status can wrap to the next line, and a
 * long name can shrink to the width of the card.
 */
const styles = StyleSheet.create({
  nutrient: {
    ...RTL_ROW,
    alignItems: 'center',
    columnGap: spacing[3],
    flexWrap: 'wrap',
    justifyContent: 'space-between',
  },
  divided: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[3] },
  amount: { flexShrink: 1 },
});
