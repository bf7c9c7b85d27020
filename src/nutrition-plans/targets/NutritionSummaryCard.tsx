/*
 * Renders the summary card of the nutrition targets: calorie goal, energy expenditure, confidence
 * and macronutrients. The estimate and an optional timeline come in as props, while the card
 * itself queries today's food log and hands its data to the goal block and the macro strip. Both
 * show targets until `hasIntake` accepts that record, so the card doesn't wait for the log.
 * Figures are picked out of the target ranges by `firstNumericTarget`, and each block has its own
 * fallback for a null. The two blocks with a ring share `FigureBlock` for their layout.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Card, MetricRing, StateLabel } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { getRowDirectionStyle, LTR_TEXT, RTL_MARK } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type DailyTrackingRecord } from '@/food-log/dailyTrackingRecords';
import { useDailyTracking } from '@/food-log/useDailyTracking';
import { QueryState } from '@/shell/queries/QueryState';
import { useLocalDate } from '@/shell/useLocalDate';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { EstimateFailure } from './EstimateFailure';
import { hasIntake, macroTexts } from './intake';
import { NutritionAnimatedNumber } from './NutritionAnimatedNumber';
import { NutritionDualMetricRing } from './NutritionDualMetricRing';
import { type NutritionEstimate } from './nutritionTargetRecords';
import { firstNumericTarget, UNSET_TARGET } from './targetQuantity';
import { useRefreshEstimate } from './targetQueries';

/**
 * `timeline` only adds the day number and the start text to the goal block; null and undefined
 * both leave them out.
 */
type NutritionSummaryCardProps = {
  estimate: NutritionEstimate;
  timeline?: ProgramTimelineNutrition | null;
};

/** The calorie target, the energy expenditure and the macronutrients; once something is logged, also today's intake. */
export function NutritionSummaryCard({ estimate, timeline }: NutritionSummaryCardProps) {
  // Undefined data counts as no intake in the blocks below. One query serves both `GoalBlock` and
  // `MacroStrip`, so they switch from targets to intake in the same render.
  const day = useDailyTracking(useLocalDate());
  return (
    <Card accessibilityLabel="خلاصه هدف‌ها" style={styles.card}>
      <GoalBlock day={day.data} estimate={estimate} timeline={timeline} />
      <ExpenditureBlock estimate={estimate} />
      <Confidence estimate={estimate} />
      <MacroStrip day={day.data} estimate={estimate} />
      <QueryState
        offlineMessage="ثبت‌های امروز آفلاین در دسترس نیست؛ هدف‌های ذخیره‌شده نمایش داده می‌شوند."
        placeholder={<></>}
        query={day}
      />
    </Card>
  );
}

/** The confidence of the targets, and a button to update them once the profile has changed. */
function Confidence({ estimate: { confidence, is_stale } }: { estimate: NutritionEstimate }) {
  // `run` is called with null because this write needs no input. `running` is compared with
  // undefined, so that a null there would still count as under way. The button and the failure
  // both depend on `is_stale`: once a fresh estimate arrives, an earlier failure is no longer
  // shown.
  const { run, running, outcome } = useRefreshEstimate();
  return (
    <>
      <View style={[styles.part, styles.confidence, getRowDirectionStyle()]}>
        <StateLabel {...(confidences.get(confidence) ?? lowConfidence)} small />
        {is_stale && (
          <Button label="به‌روزرسانی" loading={running !== undefined} onPress={() => run(null)} quiet variant="ghost" />
        )}
      </View>
      <EstimateFailure outcome={is_stale ? outcome : null} />
    </>
  );
}

/**
 * `CellRows` receives the texts twice, as rendered cells and as plain strings in `texts`, so a
 * change to what a cell shows belongs in both. `columns` matches the three entries of
 * `macroTexts`. The first cell has no dividing line.
 */
function MacroStrip({ estimate, day }: { estimate: NutritionEstimate; day: DailyTrackingRecord | undefined }) {
  const macros = macroTexts(estimate, day);
  return (
    <View accessibilityLabel="درشت‌مغذی‌های اصلی">
      <CellRows
        cells={macros.map(({ label, value }, index) => (
          <View key={label} accessible style={index > 0 && styles.nextMacro}>
            <Text style={textStyles.label}>{label}</Text>
            <Text style={textStyles.smallFigure}>{value}</Text>
          </View>
        ))}
        columns={3}
        fontSize={textStyles.smallFigure.fontSize}
        gap={spacing[2]}
        inset={0}
        texts={macros.flatMap(({ label, value }) => [label, value])}
      />
    </View>
  );
}

/**
 * `day` has to be passed even when it is undefined, so forgetting it is a type error; `timeline`
 * may be left out.
 */
type GoalBlockProps = Pick<NutritionSummaryCardProps, 'estimate' | 'timeline'> & {
  day: DailyTrackingRecord | undefined;
};

/**
 * Any other state, or no timeline, finds nothing here, and the line is left out.
 */
const startTexts = new Map([
  ['ready_to_start', 'برنامه تغذیه آماده شروع است'],
  ['scheduled_start', 'شروع برنامه تغذیه زمان‌بندی شده است'],
]);

function GoalBlock({ estimate, day, timeline }: GoalBlockProps) {
  // Only the preferred bound counts: a range of 1800 to 2200 without a preferred value reads as
  // not set.
  const goal = firstNumericTarget(estimate.targets.goal_calories, 'preferred');
  // Compared with null below rather than tested for truth, so a day number of 0 would still be
  // shown.
  const dayNumber = timeline?.absolute_day_number ?? null;
  const startText = startTexts.get(timeline?.state ?? '');
  // False when there is no goal, which makes `FigureBlock` leave out the ring's column.
  const ring = goal !== null && (
    <MetricRing animateOnFocus label="پیشرفت کالری هدف" progress={1} size={RING} valueLabel="۱۰۰٪" />
  );
  return (
    <FigureBlock ring={ring}>
      <Text style={textStyles.mutedText}>کالری هدف</Text>
      {dayNumber !== null && (
        <Text style={textStyles.eyebrow}>امروز · روز {formatPersianNumber(dayNumber)} برنامه</Text>
      )}
      {startText && <Text style={[textStyles.eyebrow, styles.start]}>{startText}</Text>}
      {goal === null ? (
        <Text style={[textStyles.leadingFigure, styles.goal]}>{UNSET_TARGET}</Text>
      ) : (
        <NutritionAnimatedNumber style={[textStyles.leadingFigure, styles.goal, styles.figure]} value={goal} />
      )}
      <Text style={textStyles.mutedText}>
        {hasIntake(day) ? `دریافت امروز ${energyText(day.actual_totals.energy_kcal ?? 0)}` : 'کیلوکالری روزانه'}
      </Text>
    </FigureBlock>
  );
}

/**
 * A day with intake but no energy total arrives here as 0, so it reads as zero kilocalories and
 * not as unknown.
 */
const energyText = (kcal: number) => figureText(kcal, { maximumFractionDigits: 1, unit: 'کیلوکالری' });

/**
 * Shared by the ring and the legend, which describe the same split.
 */
const SHARES = 'تفکیک BMR و کالری اضافه در TDEE';

/** The total daily energy expenditure, and how much of it is used at rest. */
function ExpenditureBlock({ estimate: { targets } }: { estimate: NutritionEstimate }) {
  // The minimum stands in for a missing preferred value. With neither, the whole block is dropped,
  // since there is nothing to split.
  const total = firstNumericTarget(targets.tdee, 'preferred', 'minimum');
  if (total === null) return null;
  const atRest = firstNumericTarget(targets.bmr, 'preferred', 'minimum');
  // With a total of 2400 and 1600 at rest this is 800. A resting value above the total gives 0
  // instead of a negative amount, and an unknown one gives null.
  const additional = atRest === null ? null : Math.max(0, total - atRest);
  // The ring needs numbers, so unknown parts become 0 here; the legend gets the nulls and shows a
  // dash.
  const ring = (
    <NutritionDualMetricRing
      additionalValue={additional ?? 0}
      label={SHARES}
      primaryValue={atRest ?? 0}
      total={total}
    />
  );
  return (
    <FigureBlock divided ring={ring}>
      <Text style={textStyles.mutedText}>{RTL_MARK}TDEE (کل مصرف روزانه)</Text>
      <NutritionAnimatedNumber style={[textStyles.largeFigure, styles.figure]} value={total} />
      <View accessibilityLabel={SHARES}>
        <LegendItem color={colors.blue} name="BMR: " style={styles.latinLegend} value={atRest} />
        <LegendItem color={colors.aqua} name="کالری اضافه: " value={additional} />
      </View>
    </FigureBlock>
  );
}

/**
 * A null `value` means unknown, unlike 0. `name` carries its own colon and space, because it is
 * put directly before the figure.
 */
type LegendItemProps = { name: string; value: number | null; color: string; style?: typeof styles.latinLegend };

function LegendItem({ name, value, color, style }: LegendItemProps) {
  // The optional style comes last, so its text direction wins over `mutedText`.
  const textStyle = [textStyles.mutedText, style];
  return (
    <View style={[styles.legendItem, getRowDirectionStyle()]}>
      <View style={[styles.bullet, { backgroundColor: color }]} />
      {value === null ? (
        <Text style={textStyle}>{name}—</Text>
      ) : (
        <NutritionAnimatedNumber prefix={name} style={textStyle} value={value} />
      )}
    </View>
  );
}

/** Figures at the start, their ring at the end. */
function FigureBlock({ ring, divided, children }: { ring: ReactNode; divided?: boolean; children: ReactNode }) {
  // A falsy `ring` renders no column at all. The texts may shrink, while the ring's column keeps
  // its fixed width.
  return (
    <View style={[styles.block, getRowDirectionStyle(), divided && styles.part]}>
      <View style={styles.texts}>{children}</View>
      {ring && <View style={styles.ring}>{ring}</View>}
    </View>
  );
}

/**
 * Levels missing here fall back to `lowConfidence`, so an unfamiliar level isn't presented as more
 * certain than it is known to be.
 */
const confidences = new Map([
  ['high', { label: 'اطمینان بالا', state: 'done' as const }],
  ['medium', { label: 'اطمینان متوسط', state: 'attention' as const }],
]);
const lowConfidence = { label: 'اطمینان پایین', state: 'attention' as const };

/**
 * The components above read these constants only when they render, but `styles` reads them while
 * the module loads, so this line has to stay above it.
 */
const { colors, spacing } = korvantaTokens;

/**
 * Has to stay within the width of `styles.ring`.
 */
const RING = 82;

const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  part: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[4] },
  block: { alignItems: 'center', gap: spacing[3], justifyContent: 'space-between' },
  texts: { alignItems: 'flex-start', flexShrink: 1 },
  // As wide as the larger of the two rings, so that their centres are aligned.
  ring: { alignItems: 'center', width: 94 },
  figure: { ...LTR_TEXT },
  goal: { color: colors.aqua },
  start: { color: colors.amber },
  legendItem: { alignItems: 'center', gap: spacing[2] },
  bullet: { borderRadius: 3, height: 6, width: 6 },
  latinLegend: { ...LTR_TEXT },
  confidence: { alignItems: 'center', flexWrap: 'wrap', gap: spacing[3], justifyContent: 'space-between' },
  nextMacro: { borderStartColor: colors.line, borderStartWidth: 1, paddingStart: spacing[3] },
});
