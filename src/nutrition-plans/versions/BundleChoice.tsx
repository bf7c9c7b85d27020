/*
 * Shows the budget and the ideal version of a plan as two cards and lets the member select one.
 * The bundle comes from the latest-bundle query, and the rules in bundleRules decide whether there
 * is a choice, which card is marked and which explanation stands above them. A press goes through
 * useSelectBundle, which writes the new selection into the cached bundle on success, so the mark
 * follows from the cache and no local state holds it. The options are disabled while that hook is
 * busy, and its outcome is handed to PlanFailure.
 */
import { Pressable, type PressableProps, StyleSheet, Text, View } from 'react-native';
import { Badge, Card } from '@/design';
import { choice } from '@/design/components/choice';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { formatNutritionNumber } from '../nutritionNumber';
import { type NutritionPlan, type NutritionPlanRole } from '../plans/nutritionPlanRecords';
import { formatNutritionPlanMoney } from '../plans/planMoney';
import { PlanFailure } from '../plans/PlanFailure';
import { useLatestBundle } from '../plans/planQueries';
import { explanationOf, markedRole, type OfferedBundle, offersChoice } from './bundleRules';
import { useSelectBundle } from './useSelectBundle';

type BundleChoiceProps = {
  activePlanId: string | undefined;
  /**
   * Runs after a selection has succeeded, not when a card is pressed.
   */
  onSelected: () => void;
};

/** Lets the member choose between two versions of a plan; renders nothing if no choice is offered. */
export function BundleChoice(props: BundleChoiceProps) {
  const bundle = useLatestBundle().data;
  // offersChoice also narrows the type, so OfferedChoice can read both plans and the comparison
  // without null checks. The inner component keeps its write hook from being set up when there is
  // nothing to choose.
  return bundle && offersChoice(bundle) && <OfferedChoice {...props} bundle={bundle} />;
}

/**
 * The order here is the order of the cards. The const assertion keeps the values as the literals
 * 'budget' and 'ideal' that the role type needs.
 */
const options = [
  { value: 'budget', label: 'نسخه اقتصادی' },
  { value: 'ideal', label: 'نسخه ایده‌آل' },
] as const;

function OfferedChoice({ bundle, activePlanId, onSelected }: BundleChoiceProps & { bundle: OfferedBundle }) {
  const { run, running, isBusy, outcome } = useSelectBundle(onSelected);
  // Turns a missing gap into null, so that one test below hides the line. A gap of 0 is still
  // shown.
  const gap = bundle.comparison.monthly_cost_gap_irr ?? null;
  // Null if neither version is marked; then both cards appear without a badge.
  const marked = markedRole(bundle, activePlanId);
  const { group, option } = choice<NutritionPlanRole>({
    accessibilityLabel: 'مقایسه و انتخاب نسخه',
    actsAtOnce: true,
    disabled: isBusy,
    onChange: (role) => run({ bundleId: bundle.bundle_id, role }),
    options,
    // The selected version can be pressed again, because the selection in the cache may be outdated.
    repeatable: true,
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
          const plan = each.value === 'ideal' ? bundle.ideal_plan : bundle.budget_plan;
          // Only the marked card gets a badge, and the wording depends on whether the member
          // already follows that plan. With the role 'ideal' while the budget plan is still
          // active, the ideal card says "chosen" and the budget card says nothing.
          const badge = each.value === marked ? (plan.id === activePlanId ? 'برنامه فعال شما' : 'انتخاب شما') : null;
          // This combined label is for the option's props. The card itself shows the plain label,
          // with the badge as a separate element.
          const label = badge ? `${each.label}، ${badge}` : each.label;
          // The explicit label stands after the spread, so it replaces any label among the
          // option's props.
          return (
            <PlanChoice key={each.value} {...option({ ...each, label })} badge={badge} label={each.label} plan={plan} />
          );
        })}
      </View>
      {running && <Text style={textStyles.mutedText}>در حال ثبت…</Text>}
      <PlanFailure of={[outcome]} />
    </Card>
  );
}

/**
 * Leaves out style because PlanChoice computes its own from the badge and the pressed and disabled
 * states.
 */
type PlanChoiceProps = Omit<PressableProps, 'style'> & {
  label: string;
  plan: NutritionPlan;
  /** Says that the member follows or has chosen this version; null otherwise. */
  badge: string | null;
};

/**
 * The remaining props, such as disabled, come from the choice helper and must reach the Pressable,
 * or the card would not act as an option.
 */
function PlanChoice({ label, plan, badge, ...pressable }: PlanChoiceProps) {
  const { goal_calories, protein, carbohydrate } = plan.nutrients;
  const metrics = [
    { label: 'کالری', nutrient: goal_calories },
    { label: 'پروتئین', nutrient: protein },
    { label: 'کربوهیدرات', nutrient: carbohydrate },
  ];
  // A non-null badge is what makes a card look selected; there is no separate flag that could
  // disagree with it.
  return (
    <Pressable
      {...pressable}
      style={({ pressed }) => [
        styles.choice,
        badge !== null && styles.selectedChoice,
        (pressed || pressable.disabled) && styles.dimmed,
      ]}
    >
      <View style={[styles.heading, getRowDirectionStyle()]}>
        <Text style={[textStyles.name, badge !== null && styles.selectedLabel]}>{label}</Text>
        {badge && <Badge label={badge} />}
      </View>
      <Text style={badge ? textStyles.text : textStyles.mutedText}>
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
 * A unit without an entry here is shown as it arrives.
 */
const unitWords = new Map([
  ['kcal/day', 'کیلوکالری'],
  ['g/day', 'گرم'],
]);

function metricText(nutrient: NutritionPlan['nutrients'][string] | undefined): string {
  // A nutrient can be absent from the plan, and NaN or infinity can't be formatted sensibly, so
  // these give a dash. A planned amount of 0 is finite and is shown as a number.
  if (!nutrient || !Number.isFinite(nutrient.planned)) return '—';
  return `${formatNutritionNumber(nutrient.planned)} ${unitWords.get(nutrient.unit) ?? nutrient.unit}`;
}

const { colors, radii, spacing, typography } = korvantaTokens;

/**
 * selectedChoice follows choice in the card's style array and replaces its background and border
 * colours. The border width stays the same, so marking a card doesn't move the layout.
 */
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
