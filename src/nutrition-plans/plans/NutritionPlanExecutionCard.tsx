/*
 * Covers the time before a plan runs. The state comes from the timeline, or from the plan when
 * there is no timeline entry, and selects a card with the scheduled date, a form for starting the
 * plan, or nothing. The form keeps no state: the date, the request and its outcome live in
 * `start`, which the parent provides.
 */
import { StyleSheet, Text } from 'react-native';
import { Button, Card, PersianDatePicker, SectionHeader } from '@/design';
import { inWords } from '@/core/calendar/inWords';
import { formatPersianDateWithWeekday } from '@/core/calendar/tehranTime';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { type NutritionPlan } from './nutritionPlanRecords';
import { PlanFailure } from './PlanFailure';
import { type PlanStart } from './usePlanStart';

type NutritionPlanExecutionCardProps = {
  plan: NutritionPlan;
  /**
   * When null, the plan's own `lifecycle_status` decides what is shown.
   */
  timeline: ProgramTimelineNutrition | null;
  start: PlanStart;
};

/** Starts a plan that is ready, or shows the date of a scheduled start; renders nothing in any other state. */
export function NutritionPlanExecutionCard({ plan, timeline, start }: NutritionPlanExecutionCardProps) {
  // Read before the early returns because hooks must run in the same order on every render.
  const isOffline = useConnectivityStatus() === 'offline';
  const state = timeline?.state ?? plan.lifecycle_status;
  // A scheduled plan shows its own `start_date`; `start.date` is the date being chosen in the form
  // below.
  if (state === 'scheduled_start') {
    return (
      <Card style={styles.card}>
        <SectionHeader eyebrow="برنامه تغذیه" small title="شروع برنامه زمان‌بندی شده است" />
        <StartDate date={plan.start_date} />
      </Card>
    );
  }
  // After a start, the timeline still says `ready_to_start` until it has been refetched.
  if (state !== 'ready_to_start' || plan.lifecycle_status === 'active') return null;
  // Being offline is named first. The second reason needs a timeline that says `ready_to_start`
  // while the plan has another status; without a timeline both values are the same, so it can't
  // occur.
  const obstacle = isOffline
    ? 'برای شروع برنامه به اینترنت وصل شو.'
    : plan.lifecycle_status !== 'ready_to_start'
      ? 'این نسخه هنوز آماده شروع نیست.'
      : null;
  // The earliest date is `start.today`. The button is disabled by an obstacle or while
  // `start.isBusy`, and the obstacle's text explains the first case.
  return (
    <Card style={styles.card}>
      <SectionHeader eyebrow="برنامه تغذیه" small title="برنامه تغذیه آماده شروع است" />
      <PersianDatePicker
        accessibilityLabel="تاریخ شروع برنامه غذایی"
        label="تاریخ شروع"
        min={start.today}
        minError="برنامه از امروز به بعد شروع می‌شود."
        onChange={start.chooseDate}
        value={start.date}
      />
      <StartDate date={start.date} />
      <Button
        disabled={obstacle !== null || start.isBusy}
        label="شروع برنامه غذایی"
        loading={start.isRunning}
        onPress={start.start}
      />
      <PlanFailure of={[start.outcome]} />
      {obstacle && <Text style={textStyles.label}>{obstacle}</Text>}
    </Card>
  );
}

/**
 * Renders nothing for a missing, empty or invalid date, so callers can pass the date unchecked.
 */
function StartDate({ date }: { date: string | null | undefined }) {
  const text = date && formatPlanDateWithWeekday(date);
  return text ? <Text style={textStyles.mutedText}>تاریخ شروع: {text}</Text> : null;
}

/** Null if the date is invalid. */
const formatPlanDateWithWeekday = (date: string): string | null => inWords(date, formatPersianDateWithWeekday);

/**
 * Read by the styles below while the module loads, so it must come before them.
 */
const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({ card: { borderColor: colors.aqua, gap: spacing[4] } });
