/*
 * Shows three rows: the week's estimated cost, the weekly budget and how the two compare. The
 * comparison isn't calculated here: `budget_status` comes with the plan and is looked up for its
 * icon, text and color. All rows go through `LedgerItem`, which gives them one layout.
 */
import { StyleSheet, Text, View } from 'react-native';
import { LabelValueRow } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { Emoji, type EmojiName } from '@/design/components/Emoji';
import { type NutritionPlan } from './nutritionPlanRecords';
import { formatNutritionPlanMoney } from './planMoney';

/**
 * Must stay above `budgetStatuses`, which reads the colors while the module loads.
 */
const { colors, typography } = korvantaTokens;

/**
 * The keys are values of `budget_status`. Each entry has the names of `LedgerItem` props, so it
 * can be spread into the row.
 */
const budgetStatuses = new Map<string, { icon: EmojiName; value: string; color: string }>([
  ['within_budget', { icon: '✅', value: 'در محدوده بودجه', color: colors.success }],
  ['flexible_overage', { icon: '📊', value: 'کمی بالاتر از بودجه انعطاف‌پذیر', color: colors.amber }],
  ['over_budget', { icon: '⚠️', value: 'بالاتر از بودجه', color: colors.danger }],
]);

/** Compares the week's cost with the budget. */
export function BudgetLedger({ plan }: { plan: NutritionPlan }) {
  const { weekly_cost_irr, weekly_budget_irr, budget_status } = plan;
  // An unknown status shows its raw code in the normal text color. `as const` keeps the emoji's
  // literal type, which `EmojiName` needs.
  const status = budgetStatuses.get(budget_status) ?? { icon: '📊' as const, value: budget_status, color: colors.ink };
  return (
    <View accessibilityLabel="بودجه برنامه">
      <LedgerItem
        color={colors.aqua}
        icon="🏷️"
        label="هزینه برآوردی هفته"
        value={formatNutritionPlanMoney(weekly_cost_irr)}
      />
      <LedgerItem divided icon="👛" label="بودجه هفتگی" value={formatNutritionPlanMoney(weekly_budget_irr)} />
      <LedgerItem {...status} divided label="وضعیت بودجه" />
    </View>
  );
}

type LedgerItemProps = { icon: EmojiName; label: string; value: string; color?: string; divided?: boolean };

/**
 * Without a `color`, as in the weekly budget row, the value takes the normal text color.
 */
function LedgerItem({ icon, label, value, color = colors.ink, divided }: LedgerItemProps) {
  return (
    <LabelValueRow
      divided={divided}
      label={label}
      leading={<Emoji name={icon} />}
      value={<Text style={[textStyles.text, styles.value, { color }]}>{value}</Text>}
    />
  );
}

const styles = StyleSheet.create({
  value: { flexShrink: 1, fontWeight: typography.fontWeight.bold },
});
