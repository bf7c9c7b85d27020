/*
 * Lets the member compare the budget and ideal versions of a plan and switch between them.
 * `bundleRules` decides whether there is a choice, which version is marked and how the difference
 * is explained; the component displays that and reports a press through `onSelect`. It keeps no
 * selection of its own, so the mark moves when the `bundle` or `selectedPlanId` it receives
 * changes. Each version becomes a `PlanChoice` with its weekly cost and three nutrient figures.
 */
import { Pressable, type PressableProps, StyleSheet, Text, View } from 'react-native';
import { Badge, Card } from '@/design';
import { choice } from '@/design/components/choice';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { formatNutritionNumber } from '../targets/nutritionTargetRules';
import { explanationOf, markedRole, offersChoice } from './bundleRules';
import { type NutritionPlan, type NutritionPlanBundle, type NutritionPlanRole } from './nutritionPlanRecords';
import { formatNutritionPlanMoney } from './nutritionPlanRules';

/**
 * The parent owns the request: it starts it in `onSelect` and reports its progress through
 * `isSelecting`, which disables both options.
 */
type BundleChoiceProps = {
  /**
   * Null and undefined are treated alike: nothing is rendered.
   */
  bundle: NutritionPlanBundle | null | undefined;
  /** The plan that the member follows. */
  selectedPlanId: string | undefined;
  /** A choice is on its way to the service. */
  isSelecting: boolean;
  /**
   * Also called for the version that is already marked, so the handler must cope with a repeated
   * role.
   */
  onSelect: (role: NutritionPlanRole) => void;
};

/**
 * Budget comes first on the screen because the options are drawn in this order. `as const` keeps
 * the values as literal roles instead of plain strings.
 */
const options = [
  { value: 'budget', label: 'نسخه اقتصادی' },
  { value: 'ideal', label: 'نسخه ایده‌آل' },
] as const;

/** Two versions of one plan beside each other; nothing where there is no choice. */
export function BundleChoice({ bundle, selectedPlanId, isSelecting, onSelect }: BundleChoiceProps) {
  // Any hook added to this component must go above this return, or the number of hooks would
  // differ between renders.
  if (!bundle || !offersChoice(bundle)) return null;
  // A missing gap becomes null and hides the line; a gap of 0 is still shown.
  const gap = bundle.comparison.monthly_cost_gap_irr ?? null;
  const marked = markedRole(bundle, selectedPlanId);
  // `group` holds the props for the surrounding view, and `option` gives those for one version.
  // The `onPress` below comes after the spread of `option(each)`, so it wins over one from there.
  const { group, option } = choice<NutritionPlanRole>({
    accessibilityLabel: 'مقایسه و انتخاب نسخه',
    actsAtOnce: true,
    disabled: isSelecting,
    onChange: onSelect,
    options,
    selectedValue: marked,
  });
  return (
    <Card style={styles.card}>
      <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
        مقایسه و انتخاب نسخه
      </Text>
      <Text style={textStyles.mutedText}>{explanationOf(bundle.comparison)}</Text>
      {gap !== null && (
        <Text style={[textStyles.text, styles.gap]}>اختلاف هزینه ماهانه: {formatNutritionPlanMoney(gap)}</Text>
      )}
      <View {...group} style={styles.choices}>
        {options.map((each) => {
          // The mark is also put into the accessibility label, since that label replaces the text
          // and badge inside the pressable for a screen reader.
          const isMarked = each.value === marked;
          return (
            <PlanChoice
              key={each.value}
              {...option(each)}
              accessibilityLabel={isMarked ? `${each.label}، برنامه فعال شما` : each.label}
              label={each.label}
              // The marked one is sent again too: the service may have missed the first time.
              onPress={() => onSelect(each.value)}
              plan={each.value === 'ideal' ? bundle.ideal_plan : bundle.budget_plan}
              selected={isMarked}
            />
          );
        })}
      </View>
      {isSelecting && <Text style={textStyles.mutedText}>در حال ثبت…</Text>}
    </Card>
  );
}

/**
 * `style` is left out because `PlanChoice` computes its own from the pressed, selected and
 * disabled states.
 */
type PlanChoiceProps = Omit<PressableProps, 'style'> & {
  label: string;
  plan: NutritionPlan;
  selected: boolean;
};

/**
 * The remaining props, such as the accessibility label and `onPress`, pass straight to
 * `Pressable`; `disabled` is also read here to dim the card.
 */
function PlanChoice({ label, plan, selected, ...pressable }: PlanChoiceProps) {
  // A plan may lack any of these codes; `metricText` then gives a dash, so both versions keep the
  // same three columns.
  const { goal_calories, protein, carbohydrate } = plan.nutrients;
  const metrics = [
    { label: 'کالری', nutrient: goal_calories },
    { label: 'پروتئین', nutrient: protein },
    { label: 'کربوهیدرات', nutrient: carbohydrate },
  ];
  return (
    <Pressable
      {...pressable}
      style={({ pressed }) => [
        styles.choice,
        selected && styles.selectedChoice,
        (pressed || pressable.disabled) && styles.dimmed,
      ]}
    >
      <View style={[styles.heading, getRowDirectionStyle()]}>
        <Text style={[textStyles.name, selected && styles.selectedLabel]}>{label}</Text>
        {selected && <Badge label="برنامه فعال شما" />}
      </View>
      <Text style={selected ? textStyles.text : textStyles.mutedText}>
        {formatNutritionPlanMoney(plan.weekly_cost_irr)} در هفته
      </Text>
      <View style={[styles.metrics, getRowDirectionStyle()]}>
        {metrics.map(({ label: name, nutrient }) => (
          <PlanChoiceMetric key={name} label={name} value={metricText(nutrient)} />
        ))}
      </View>
    </Pressable>
  );
}

function PlanChoiceMetric({ label, value }: { label: string; value: string }) {
  return (
    <View>
      <Text style={[textStyles.text, styles.value]}>{value}</Text>
      <Text style={textStyles.label}>{label}</Text>
    </View>
  );
}

/**
 * Units outside this map are shown as they come from the plan.
 */
const unitWords = new Map([
  ['kcal/day', 'کیلوکالری'],
  ['g/day', 'گرم'],
]);

/**
 * A planned 120 with the unit `g/day` becomes the formatted 120 followed by the word for grams. A
 * missing nutrient or a `planned` that isn't a finite number gives a dash, while 0 counts as a
 * real amount.
 */
function metricText(nutrient: NutritionPlan['nutrients'][string] | undefined): string {
  if (!nutrient || !Number.isFinite(nutrient.planned)) return '—';
  return `${formatNutritionNumber(nutrient.planned)} ${unitWords.get(nutrient.unit) ?? nutrient.unit}`;
}

const { colors, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[3] },
  gap: { color: colors.amber },
  choices: { gap: spacing[2] },
  choice: {
    backgroundColor: colors.surfaceSubtle,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    gap: spacing[2],
    padding: spacing[3],
  },
  selectedChoice: { backgroundColor: colors.surfaceInteractive, borderColor: colors.aqua },
  dimmed: { opacity: 0.7 },
  heading: { alignItems: 'center', columnGap: spacing[2], flexWrap: 'wrap', justifyContent: 'space-between' },
  selectedLabel: { color: colors.aqua },
  metrics: { columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between', rowGap: spacing[2] },
  value: { fontWeight: typography.fontWeight.bold },
});
