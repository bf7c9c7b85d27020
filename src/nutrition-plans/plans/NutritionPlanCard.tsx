/*
 * Lays out one version of a nutrition plan and decides which parts it gets. A current version can
 * be started, shows its physician review and has a shopping list; a historical one gets a
 * read-only notice instead. `PlanDays` turns the timeline into a day to show, lets the member pick
 * another and hands that day to `NutritionDayCard` with the reason, if any, why it can't be
 * edited. The start state and the history element come from the parent and are passed on as they
 * are.
 */
import { type ReactElement } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { DisclosureCard, Notice, SectionHeader } from '@/design';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { NutritionDayCard } from '../meals/NutritionDayCard';
import { NutritionShoppingList } from '../shopping/NutritionShoppingList';
import { DaySelector } from '../meals/DaySelector';
import { NutritionNutrientDisclosure } from '../nutrients/NutritionNutrientDisclosure';
import { NutritionPlanPdf } from '../pdf/NutritionPlanPdf';
import { useShownDay } from '../meals/useShownDay';
import { BudgetLedger } from './BudgetLedger';
import { NutritionPlanExecutionCard } from './NutritionPlanExecutionCard';
import { type NutritionPlan } from './nutritionPlanRecords';
import { nutritionTimelinePresentation } from './nutritionTimeline';
import { planEditObstacle } from './planEditing';
import { PhysicianReviewCard } from './PhysicianReviewCard';
import { PlanMetadata } from './PlanMetadata';
import { PhysicianNotes, PlanChangeSummary, PlanWarnings, ReferencePlanNotice } from './PlanNotes';
import { type PlanStart } from './usePlanStart';

/**
 * `history` is a finished element, so this card can place it without knowing how other versions
 * are loaded or chosen.
 */
type NutritionPlanCardProps = {
  plan: NutritionPlan;
  /** True for an older version, which is read-only. */
  historical: boolean;
  /** Undefined until the safety assessment has loaded; null if there is none. */
  safety: NutritionSafetyRecord | null | undefined;
  /** The timeline's entry for this plan; null if it has none. */
  timeline: ProgramTimelineNutrition | null;
  /** Today's date in the phone's time zone. */
  today: string;
  /**
   * Holds the chosen start date and the start request; it isn't used for a historical version.
   */
  start: PlanStart;
  history: ReactElement;
};

/** One version of the plan: its state and start, its days, nutrients, shopping list and PDF. */
export function NutritionPlanCard({ plan, historical, history, ...props }: NutritionPlanCardProps) {
  // A hidden version shows none of its content, but the history stays within reach so that the
  // member isn't stuck on this notice.
  if (!plan.is_user_visible) {
    return (
      <>
        <Notice message="این نسخه برای نمایش عضو آماده نیست." />
        {history}
      </>
    );
  }
  const { safety, timeline, today, start } = props;
  // The notes are tested with a ternary because an empty string before `&&` would itself be
  // rendered, outside a `Text`.
  const { physician_user_visible_notes: notes, physician_change_summary: changes } = plan;
  return (
    <View style={styles.plan}>
      <SectionHeader
        eyebrow={historical ? 'نسخه قبلی' : 'برنامه هفتگی'}
        small
        title={plan.plan_role === 'ideal' ? 'برنامه ایده‌آل' : 'برنامه غذایی تو'}
      />
      {!historical && plan.preference_refresh_required && (
        <Notice compact message="ترجیحات غذایی تغییر کرده؛ برای اعمال آن‌ها برنامه را دوباره بساز." variant="warning" />
      )}
      {!historical && <NutritionPlanExecutionCard plan={plan} start={start} timeline={timeline} />}
      {historical ? <ReferencePlanNotice /> : <PhysicianReviewCard plan={plan} />}
      <PlanMetadata plan={plan} />
      {notes ? <PhysicianNotes notes={notes} /> : null}
      {changes && changes.length > 0 && <PlanChangeSummary changes={changes} />}
      <PlanWarnings codes={plan.warning_codes} />
      <DisclosureCard title="برنامه تغذیه">
        <BudgetLedger plan={plan} />
        <PlanDays historical={historical} plan={plan} safety={safety} timeline={timeline} today={today} />
        {history}
      </DisclosureCard>
      <NutritionNutrientDisclosure plan={plan} />
      {!historical && <NutritionShoppingList plan={plan} />}
      <NutritionPlanPdf plan={plan} />
    </View>
  );
}

type PlanDaysProps = Pick<NutritionPlanCardProps, 'plan' | 'historical' | 'safety' | 'timeline' | 'today'>;

/**
 * A component of its own, so that its hooks don't sit behind the early return for hidden versions
 * in `NutritionPlanCard`.
 */
function PlanDays({ plan, historical, safety, timeline, today }: PlanDaysProps) {
  const offline = useConnectivityStatus() === 'offline';
  // `selectedDayIndex` is a position in the repeating week, used to pick a day;
  // `absoluteDayNumber` counts through the program and appears just in the text for an active
  // plan.
  const { state, absoluteDayNumber, selectedDayIndex } = nutritionTimelinePresentation(timeline);
  // The basis joins two dates, so a new day or a changed start date drops the member's selection
  // and returns to today.
  const { dayIndex, showDay } = useShownDay({
    todaysIndex: selectedDayIndex,
    basis: `${today} ${plan.start_date}`,
  });
  // The index may have no match: with days 0 to 4 and an index of 6, the first day is shown. The
  // selector therefore gets `day.day_index`, not `dayIndex`, so that it highlights the day on
  // screen.
  const day = plan.days.find(({ day_index }) => day_index === dayIndex) ?? plan.days[0];
  // Reached when the plan has no days at all, since any first day would have been used above.
  if (!day) return <Notice compact message="برای این نسخه هنوز روزی ثبت نشده است." />;

  return (
    <>
      <DaySelector days={plan.days} onSelect={showDay} selectedDayIndex={day.day_index} />
      {state === 'active' && absoluteDayNumber !== null && (
        <Text style={textStyles.eyebrow}>امروز · روز {formatPersianNumber(absoluteDayNumber)} برنامه</Text>
      )}
      <NutritionDayCard
        day={day}
        historical={historical}
        obstacle={planEditObstacle(plan, { historical, offline, safety })}
        plan={plan}
      />
    </>
  );
}

const styles = StyleSheet.create({ plan: { gap: korvantaTokens.spacing[3] } });
