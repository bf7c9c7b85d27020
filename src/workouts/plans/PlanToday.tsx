import { useState } from 'react';
import { Notice } from '@/design';
import { ProgressiveList } from '@/design/components/ProgressiveList';
import { QueryState } from '@/shell/queries/QueryState';
import { useCurrentCycle } from '../cycle/cycleQueries';
import { useCycleStep } from '../cycle/useCycleStep';
import { WorkoutCyclePanel } from '../cycle/WorkoutCyclePanel';
import { workoutTimelinePresentation } from '../timeline/programTimelinePresentation';
import { useProgramTimeline } from '../timeline/useProgramTimeline';
import { WorkoutTimelineCard } from '../timeline/WorkoutTimelineCard';
import { PlanView } from './PlanView';
import { type WorkoutPlan } from './workoutPlanRecords';
import { isWorkoutPlanExecutable } from './workoutPlanRules';

type PlanTodayProps = { plan: WorkoutPlan; historical: boolean; cycleId: string | null; onShowCurrent: () => void };

/** Before the plan starts, today's card is above the training days; afterwards it is below them. */
export function PlanToday({ plan, historical, cycleId, onShowCurrent }: PlanTodayProps) {
  const today = useProgramTimeline();
  // Only true for the first request, so that a retry doesn't close the open training day.
  const isAsked = today.isPending && today.fetchStatus === 'fetching' && !today.isFetchedAfterMount;
  // Never becomes false again. Otherwise, the first request of a new day would unmount `WorkoutCyclePanel`, and its
  // typed text would be lost.
  const [hasTried, setHasTried] = useState(!isAsked);
  if (!hasTried && !isAsked) setHasTried(true);
  const workout = today.data?.workout;
  const timeline = !historical && workout?.workout_plan_id === plan.id ? workout : null;
  const isExecutable = isWorkoutPlanExecutable(plan, historical);
  const isBeforeStart = timeline?.state === 'ready_to_start' || timeline?.state === 'scheduled_start';
  const { focusedSession } = workoutTimelinePresentation(timeline);
  const steps = useCycleStep(
    [today.data?.local_date, timeline?.state, focusedSession?.id, focusedSession?.scheduled_date].join(' '),
  );
  const day = isExecutable && (
    <>
      <QueryState
        notRefreshedMessage={{ failed: 'وضعیت امروز تازه‌سازی نشده است.' }}
        // Offline, `WorkoutCyclePanel` already shows a message.
        offlineMessage=""
        placeholder={140}
        query={today}
      />
      {timeline && today.data && (
        <WorkoutTimelineCard plan={plan} steps={steps} timeline={timeline} today={today.data.local_date} />
      )}
    </>
  );
  return (
    <ProgressiveList headHeight={500} partHeight={350}>
      {cycleId && <EarlierCycleNotice cycleId={cycleId} onShowCurrent={historical ? onShowCurrent : undefined} />}
      {isBeforeStart && day}
      <PlanView
        historical={historical}
        pending={plan.status === 'pending_review'}
        plan={plan}
        timelineWorkout={!historical && isAsked ? undefined : timeline}
      />
      {!isBeforeStart && day}
      {/* Before the plan starts, there is nothing to report in the weekly check-in. */}
      {isExecutable && !isBeforeStart && hasTried && <WorkoutCyclePanel plan={plan} />}
    </ProgressiveList>
  );
}

type EarlierCycleNoticeProps = { cycleId: string; onShowCurrent?: () => void };

/** Shown if a link points to a cycle that is no longer the current one. */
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
