/*
 * Lays out the workout plan page around two shared objects: `shown`, which decides which plan is
 * on display, and `generation`, which requests a new one. Both are created once here and handed to
 * the sections, so a choice in the history, a coach's proposal or a finished generation changes
 * the whole page together. `show` is the usual way to switch versions, since it also scrolls to
 * the top. The conversation follows the active plan, even while another version is on display.
 */
import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { type ScrollView, StyleSheet, Text } from 'react-native';
import { Button, Card, EmptyState, Outcome } from '@/design';
import { Screen } from '@/design/components/Screen';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { ProgressiveList } from '@/design/components/ProgressiveList';
import { korvantaTokens } from '@/design/tokens';
import { ConversationPanel } from '@/shell/conversations/ConversationPanel';
import { useLocalDate } from '@/shell/useLocalDate';
import { CoachProposal } from '../review/CoachProposal';
import { WorkoutPlanTools } from '../tools/WorkoutPlanTools';
import { GenerationMethodSelector } from './GenerationMethodSelector';
import { CoachReviewBanner, PlanHeader, PlanOverview } from './PlanOverview';
import { PlanState } from './PlanState';
import { PlanToday } from './PlanToday';
import { type PlanGeneration, usePlanGeneration } from './usePlanGeneration';
import { type ShownPlan, useShownPlan } from './useShownPlan';
import { WorkoutExecutionGuide } from './WorkoutExecutionGuide';
import { WorkoutHistory } from './WorkoutHistory';
import { useTrainingProfile } from './workoutPlanQueries';

type WorkoutPlansScreenProps = {
  /** The plan and the cycle that a link points to. */
  planId: string | null;
  /**
   * Passed on to `PlanToday`; the choice of plan does not depend on it here.
   */
  cycleId: string | null;
};

/** The member's workout plan, with today's session, the plan's tools and its earlier versions. */
export function WorkoutPlansScreen({ planId, cycleId }: WorkoutPlansScreenProps) {
  const shown = useShownPlan(planId);
  const generation = usePlanGeneration(shown);
  const { plan, historical, active, current } = shown;
  // Undefined while the active plan is loading and when there is none, so the button back to the
  // active plan appears only if it has somewhere to lead.
  const activeId = active.data?.id;
  const page = useRef<ScrollView>(null);
  const goToHead = () => page.current?.scrollTo({ y: 0, animated: false });
  const show = (id: string | null) => {
    shown.select(id);
    // The version is chosen from the history at the bottom of the page, but shown at the top.
    goToHead();
  };

  const navigation = useNavigation();
  // A plan opened by the link is not a look back. With a link to `a`, selecting `old` gives true,
  // while `a` itself or no selection gives false.
  const isLookBack = shown.selectedId !== null && shown.selectedId !== planId;
  // When the member switches tabs, a version chosen from the history closes. It stays open when another page covers
  // this one.
  const endLookBack = useEffectEvent(() => {
    // The listener also hears state changes that leave this tab focused, and those must not close
    // the version.
    if (isLookBack && !navigation.isFocused()) show(null);
  });
  // `endLookBack` is an effect event and reads the latest selection, so the listener need not be
  // renewed with every choice. `addListener` returns its own unsubscribe function, which serves as
  // the effect's cleanup.
  useEffect(() => navigation.addListener('state', () => endLookBack()), [navigation]);

  // On a new day the page starts at its top again.
  const today = useLocalDate();
  // Also runs after the first render, where the page is at its top anyway.
  useEffect(() => void goToHead(), [today]);

  // `FirstPlan` needs `current` to be exactly null; an undefined value does not yet mean that the
  // member has no plan. The tools are keyed by the plan's id, so their local state starts afresh
  // when another version is shown.
  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page} scrollRef={page}>
      <ProgressiveList partHeight={300}>
        <PlanControls generation={generation} shown={shown} />
        <CoachProposal onSelect={show} shown={shown} />
        {plan ? (
          <>
            <PlanOverview historical={historical} plan={plan} />
            <WorkoutExecutionGuide plan={plan} />
            <CoachReviewBanner historical={historical} plan={plan} />
            {activeId && plan.status === 'pending_review' && (
              <Button label="بازگشت به برنامه فعال" onPress={() => show(activeId)} variant="secondary" />
            )}
          </>
        ) : (
          <NoPlanHeader />
        )}
        {/* The fragment makes `ProgressiveList` render these two together. */}
        <>
          <PlanState shown={shown} />
          {plan && (
            <PlanToday cycleId={cycleId} historical={historical} onShowCurrent={() => shown.select(null)} plan={plan} />
          )}
        </>
        {current === null && <FirstPlan generation={generation} />}
        {plan && <WorkoutPlanTools key={plan.id} plan={plan} />}
        <WorkoutHistory onSelect={show} shown={shown} />
        {active.data && <ConversationPanel kind="workout" planId={active.data.id} />}
      </ProgressiveList>
    </Screen>
  );
}

type PlanControlsProps = { generation: PlanGeneration; shown: ShownPlan };

/**
 * Shows the generation's outcome unless `current` is null, when `FirstPlan` shows it instead, so
 * it never appears twice. It does not depend on the selection: a failure can still be retried
 * while an old version is open.
 */
function PlanControls({ generation, shown: { current, plan, selectedId } }: PlanControlsProps) {
  // An update is offered just for the unselected view, and only from a plan that has not failed
  // and has at least one day.
  const canUpdate = selectedId === null && plan && plan.status !== 'failed' && plan.days.length > 0;
  return (
    <>
      <Card style={styles.controls}>
        <GenerationMethodSelector />
        {canUpdate && (
          <Button
            disabled={generation.isHeldBack}
            label="به‌روزرسانی برنامه"
            loading={generation.isRunning}
            onPress={generation.start}
            style={styles.update}
          />
        )}
      </Card>
      {current !== null && <GenerationOutcome generation={generation} />}
    </>
  );
}

function FirstPlan({ generation }: { generation: PlanGeneration }) {
  return (
    <>
      <EmptyState title="هنوز برنامهٔ فعالی نداری">
        <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>
          با تکمیل پروفایل تمرینی می‌توانی برنامهٔ متناسب با شرایطت بسازی.
        </Text>
        <Button
          disabled={generation.isHeldBack}
          label="ساخت برنامه تمرینی"
          loading={generation.isRunning}
          loadingAccessibilityLabel="در حال ساخت برنامه"
          onPress={generation.start}
        />
      </EmptyState>
      <GenerationOutcome generation={generation} />
    </>
  );
}

/**
 * A retry calls the same `start` as the generate buttons. Without `canRetry` the label is
 * undefined, so the message comes without a named action.
 */
function GenerationOutcome({ generation: { failure, notice, start } }: { generation: PlanGeneration }) {
  return (
    <>
      {failure && (
        <Outcome
          actionLabel={failure.canRetry ? 'تلاش دوباره' : undefined}
          attempt={failure.at}
          message={failure.message}
          onAction={start}
          variant={failure.variant}
        />
      )}
      <Outcome message={notice} />
    </>
  );
}

function NoPlanHeader() {
  const profile = useTrainingProfile();
  // Falls back to 4 weeks while the profile is loading, after it failed to load, or when it holds
  // no duration.
  return <PlanHeader weeks={profile.data?.plan_duration_weeks ?? 4} />;
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  controls: { gap: spacing[3] },
  update: { alignSelf: 'flex-end' },
});
