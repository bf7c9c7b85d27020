/*
 * Sums up a plan version in a wrapping row of chips: its revision with a state label, its price
 * information and its meal layout. Values that are missing or unknown lead to a substitute text
 * and not to a missing chip, so the row has the same three chips for each plan.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { StateLabel } from '@/design';
import { Emoji, type EmojiName } from '@/design/components/Emoji';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { formatNutritionNumber } from '../nutritionNumber';
import { type NutritionPlan } from './nutritionPlanRecords';

/**
 * The label is the text for the member, and the state sets the look of StateLabel. The keys are
 * typed as plain strings, so that a status not listed here can be looked up too.
 */
const lifecycles = new Map<string, { label: string; state: 'now' | 'done' | 'attention' | 'failed' | 'idle' }>([
  ['active', { label: 'فعال', state: 'done' }],
  ['archived', { label: 'بایگانی‌شده', state: 'idle' }],
  ['awaiting_lab_information', { label: 'در انتظار اطلاعات آزمایش', state: 'attention' }],
  ['changes_requested', { label: 'نیازمند تغییر', state: 'attention' }],
  ['pending_physician_review', { label: 'در انتظار بررسی', state: 'attention' }],
  ['physician_approved', { label: 'تأییدشده', state: 'done' }],
  ['physician_review_in_progress', { label: 'در حال بررسی پزشک', state: 'attention' }],
  ['ready_to_start', { label: 'آماده شروع', state: 'now' }],
  ['rejected', { label: 'ردشده', state: 'failed' }],
]);

/** The version's number and state, whether it has reference prices, and the meals per day. */
export function PlanMetadata({ plan }: { plan: NutritionPlan }) {
  const { revision, lifecycle_status, price_snapshot, input_snapshot } = plan;
  // An unlisted status appears under its raw name with the idle look. The const assertion keeps
  // 'idle' from widening to string, which StateLabel's state would not accept.
  const lifecycle = lifecycles.get(lifecycle_status) ?? { label: lifecycle_status, state: 'idle' as const };
  // Older or partial plans may lack the snapshot; the optional access then passes undefined on,
  // which becomes a dash.
  const mains = countText(input_snapshot?.main_meals_per_day);
  const snacks = countText(input_snapshot?.snacks_per_day);
  return (
    <View style={[styles.chips, getRowDirectionStyle()]}>
      <Chip icon="📋" text={`نسخه ${formatNutritionNumber(revision)}`}>
        <StateLabel {...lifecycle} small />
      </Chip>
      <Chip icon="🏷️" text={price_snapshot?.references == null ? 'استعلام قیمت' : 'قیمت‌ها به‌روز و معتبر'} />
      <Chip icon="🍽️" text={`چیدمان: ${mains} وعده اصلی + ${snacks} میان‌وعده`} />
    </View>
  );
}

/**
 * Takes unknown, because the snapshot's values can't be relied on to be numbers. 3 is formatted
 * and 0 counts as a real value, while NaN, a missing value or the string '3' gives a dash.
 */
const countText = (count: unknown) =>
  typeof count === 'number' && Number.isFinite(count) ? formatNutritionNumber(count) : '—';

function Chip({ icon, text, children }: { icon: EmojiName; text: string; children?: ReactNode }) {
  return (
    <View style={[styles.chip, getRowDirectionStyle()]}>
      <Emoji name={icon} size={16} />
      <Text style={[textStyles.label, styles.chipText]}>{text}</Text>
      {children}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * A chip is never wider than the row, and its text may shrink, so a long text wraps inside the
 * chip and does not push it off the screen.
 */
const styles = StyleSheet.create({
  chips: { flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    alignItems: 'center',
    backgroundColor: colors.surfaceHighlight,
    borderRadius: radii.pill,
    gap: spacing[2],
    maxWidth: '100%',
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
  },
  chipText: { flexShrink: 1 },
});
