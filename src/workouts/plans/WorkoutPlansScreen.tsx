import { useRef } from 'react';
import { type ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button, Card, EmptyState, Notice, Skeleton } from '@/design';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { ConversationPanel } from '@/shell/conversations/ConversationPanel';
import { QueryState } from '@/shell/queries/QueryState';
import { useCurrentCycle } from '../cycle/cycleQueries';
import { WorkoutCyclePanel } from '../cycle/WorkoutCyclePanel';
import { MemberWorkoutReviewCard } from '../review/MemberWorkoutReviewCard';
import { useCoachProposal } from '../review/reviewQueries';
import { useProgramTimeline } from '../timeline/useProgramTimeline';
import { WorkoutTimelineCard } from '../timeline/WorkoutTimelineCard';
import { WorkoutPlanTools } from '../tools/WorkoutPlanTools';
import { GenerationMethodSelector } from './GenerationMethodSelector';
import { PlanHeader, PlanOverview } from './PlanOverview';
import { PlanView } from './PlanView';
import { type PlanGeneration, usePlanGeneration } from './usePlanGeneration';
import { type ShownPlan, useShownPlan } from './useShownPlan';
import { WorkoutExecutionGuide } from './WorkoutExecutionGuide';
import { WorkoutHistory } from './WorkoutHistory';
import { useTrainingProfile } from './workoutPlanQueries';
import { type WorkoutPlan } from './workoutPlanRecords';
import { isWorkoutPlanExecutable } from './workoutPlanRules';

type WorkoutPlansScreenProps = {
  /** The plan and the cycle that a link is about. */
  planId: string | null;
  cycleId: string | null;
};

/** The member's workout plan: what it is, what today asks for, and everything that can be done with it. */
export function WorkoutPlansScreen({ planId, cycleId }: WorkoutPlansScreenProps) {
  const generation = usePlanGeneration();
  const shown = useShownPlan(planId, generation.plan);
  const { plan, historical, standing, active, pendingId } = shown;
  const page = useRef<ScrollView>(null);
  const show = (id: string | null) => {
    shown.select(id);
    // The list stands at the foot of the page, what was chosen from it at the head.
    page.current?.scrollTo({ y: 0, animated: false });
  };
  const hasNoPlan = standing === 'known' && pendingId === null && shown.current === null;

  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page} scrollRef={page}>
      <PlanControls generation={generation} shown={shown} />
      {/* Stands by the button that was pressed. */}
      {!hasNoPlan && <GenerationOutcome generation={generation} />}
      <CoachProposal />
      {plan ? (
        <>
          <PlanOverview historical={historical} plan={plan} />
          <WorkoutExecutionGuide plan={plan} />
        </>
      ) : (
        <NoPlanHeader />
      )}
      <PlanState shown={shown} />
      {standing === 'known' && plan && (
        <PlanToday cycleId={cycleId} historical={historical} onShowCurrent={() => shown.select(null)} plan={plan} />
      )}
      {hasNoPlan && (
        <EmptyState title="هنوز برنامهٔ فعالی نداری">
          <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>
            با تکمیل پروفایل تمرینی می‌توانی برنامهٔ متناسب با شرایطت بسازی.
          </Text>
          <Button
            disabled={generation.method.isPending}
            label="ساخت برنامه تمرینی"
            loading={generation.isRunning}
            loadingAccessibilityLabel="در حال ساخت برنامه"
            onPress={generation.start}
          />
        </EmptyState>
      )}
      {hasNoPlan && <GenerationOutcome generation={generation} />}
      {standing === 'known' && plan && <WorkoutPlanTools key={plan.id} plan={plan} />}
      <WorkoutHistory onSelect={show} shown={shown} />
      {active.data && <ConversationPanel kind="workout" planId={active.data.id} />}
    </Screen>
  );
}

type PlanControlsProps = { generation: PlanGeneration; shown: ShownPlan };

function PlanControls({ generation, shown: { plan, selectedId, standing } }: PlanControlsProps) {
  const isCurrent = selectedId === null && standing === 'known';
  return (
    <Card style={styles.controls}>
      <GenerationMethodSelector save={generation.method} />
      {isCurrent && plan && plan.status !== 'failed' && plan.days.length > 0 && (
        <Button
          disabled={generation.method.isPending}
          label="به‌روزرسانی برنامه"
          loading={generation.isRunning}
          onPress={generation.start}
          style={styles.update}
        />
      )}
    </Card>
  );
}

function CoachProposal() {
  const proposal = useCoachProposal();
  // Without a connection the page says so once, for the plan.
  if (!proposal.data && !proposal.isError) return null;
  return (
    <QueryState context="workout" offlineMessage="" query={proposal}>
      {(review) => review && <MemberWorkoutReviewCard key={review.id} review={review} />}
    </QueryState>
  );
}

function NoPlanHeader() {
  const profile = useTrainingProfile();
  return <PlanHeader weeks={profile.data?.plan_duration_weeks ?? 4} />;
}

/** Where the plans stand: what is loading, what could not be loaded, and how old the rest is. */
function PlanState({ shown }: { shown: ShownPlan }) {
  const { active, current, history, pending, pendingId, plan, selected, selectedId, standing } = shown;
  const retry = () => Promise.all([active.refetch(), history.refetch()]);
  return (
    <>
      {(active.data !== undefined || !current) && (
        <QueryState
          context="workout"
          notRefreshedMessage={{
            failed: 'به‌روزرسانی برنامه انجام نشد؛ نسخهٔ ذخیره‌شده نمایش داده می‌شود.',
            offline: plan ? 'اتصال اینترنت برقرار نیست؛ آخرین برنامهٔ ذخیره‌شده نمایش داده می‌شود.' : undefined,
          }}
          offlineMessage="برای دریافت برنامه تمرینی به اینترنت وصل شو."
          onRetry={retry}
          placeholder={<PlanSkeleton />}
          query={active}
        />
      )}
      {standing === 'loading' && active.data !== undefined && <PlanSkeleton />}
      {pendingId && selectedId === null && !pending.data && (
        <QueryState
          context="workout"
          offlineMessage="یک برنامه در انتظار تأیید مربی است؛ جزئیات آن فعلاً در دسترس نیست."
          placeholder={<></>}
          query={pending}
        />
      )}
      {selectedId !== null && !selected.data && (
        <QueryState
          context="workout"
          offlineMessage="برای دریافت برنامه تمرینی به اینترنت وصل شو."
          placeholder={300}
          query={selected}
        />
      )}
    </>
  );
}

const PlanSkeleton = () => (
  <View style={styles.skeleton}>
    {[150, 110, 110].map((height, index) => (
      <Skeleton key={index} height={height} radius={radii.card} />
    ))}
  </View>
);

type PlanTodayProps = { plan: WorkoutPlan; historical: boolean; cycleId: string | null; onShowCurrent: () => void };

/** The plan with what today asks for: before the start above its days, from then on below them. */
function PlanToday({ plan, historical, cycleId, onShowCurrent }: PlanTodayProps) {
  const today = useProgramTimeline();
  const isAsked = today.isPending && today.fetchStatus === 'fetching';
  const workout = today.data?.workout;
  const timeline = !historical && workout?.workout_plan_id === plan.id ? workout : null;
  const isExecutable = isWorkoutPlanExecutable(plan, historical);
  const isBeforeStart = timeline?.state === 'ready_to_start' || timeline?.state === 'scheduled_start';
  const card = isExecutable && timeline && today.data && (
    <WorkoutTimelineCard plan={plan} timeline={timeline} today={today.data.local_date} />
  );
  return (
    <>
      {cycleId && <EarlierCycleNotice cycleId={cycleId} onShowCurrent={historical ? onShowCurrent : undefined} />}
      {isBeforeStart && card}
      <PlanView
        historical={historical}
        pending={plan.status === 'pending_review'}
        plan={plan}
        timelineWorkout={!historical && isAsked ? undefined : timeline}
      />
      {isExecutable && !isBeforeStart && (
        <>
          {today.data ? card : <QueryState context="workout" offlineMessage="" placeholder={140} query={today} />}
          {!today.isPending && <WorkoutCyclePanel plan={plan} />}
        </>
      )}
    </>
  );
}

type EarlierCycleNoticeProps = { cycleId: string; onShowCurrent?: () => void };

/** For a link to a cycle that is over. */
function EarlierCycleNotice({ cycleId, onShowCurrent }: EarlierCycleNoticeProps) {
  const current = useCurrentCycle();
  if (!current.data || current.data.cycle_id === cycleId) return null;
  return (
    <Notice
      actionLabel={onShowCurrent && 'مشاهدهٔ چرخهٔ فعلی'}
      message="این چرخه دیگر چرخهٔ فعلی نیست یا در دسترس نیست."
      onAction={onShowCurrent}
      variant="warning"
    />
  );
}

function GenerationOutcome({ generation: { failure, isRunning, notice, start } }: { generation: PlanGeneration }) {
  return (
    <>
      {failure && (
        <Notice
          actionLabel={failure.canRetry ? 'تلاش دوباره' : undefined}
          actionLoading={isRunning}
          message={failure.message}
          onAction={start}
          variant={failure.variant}
        />
      )}
      {notice && <Notice message={notice} />}
    </>
  );
}

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  controls: { gap: spacing[3] },
  update: { alignSelf: 'flex-end' },
  skeleton: { gap: spacing[3] },
});
