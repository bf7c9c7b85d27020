import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState, mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { useProgramTimeline } from '@/workouts/timeline/useProgramTimeline';
import { useActiveWorkoutPlan, useWorkoutPlan, useWorkoutPlanHistory } from '@/workouts/plans/workoutPlanQueries';
import { type WorkoutPlanDay } from '@/workouts/plans/workoutPlanRecords';
import { findPendingWorkoutPlanId } from '@/workouts/plans/workoutPlanRules';
import { type HomeWorkoutSummary, homeWorkoutSummary } from './homeSummaries';

export type WorkoutTodayCardState = 'pending' | 'loading' | 'error' | 'offline' | 'stale' | 'ready' | 'empty';

export type WorkoutToday = {
  /** The state of the plan or of its query. The state of the day is in `summary`. */
  state: WorkoutTodayCardState;
  /** What the timeline says about today. Null if it says nothing that the app can show. */
  summary: HomeWorkoutSummary | null;
  day: WorkoutPlanDay | null;
  errorMessage?: string;
};

/** If no plan is active, looks in the history for one that still waits for its coach. */
export function useWorkoutToday(): WorkoutToday {
  const connectivityStatus = useConnectivityStatus();
  const timeline = useProgramTimeline();
  const active = useActiveWorkoutPlan();
  const history = useWorkoutPlanHistory({ enabled: active.data === null });
  const pendingId = active.data === null ? findPendingWorkoutPlanId(history.data ?? []) : null;
  const fetched = useWorkoutPlan(pendingId, 'pending');
  const pending = pendingId && fetched.data?.status === 'pending_review' ? fetched.data : null;

  const view = getMobileViewState(active, { connectivityStatus });
  const isWaiting = history.isPending || (pendingId !== null && fetched.isPending);
  const failure = (pendingId && fetched.error) || history.error;
  const workout = timeline.data?.workout;
  const summary = workout && workout.state !== 'no_plan' ? homeWorkoutSummary(workout) : null;

  function state(): WorkoutTodayCardState {
    if (pending) return 'pending';
    if (view.status === 'empty') {
      if (isWaiting) return 'loading';
      return failure ? 'error' : 'empty';
    }
    // Waits for the timeline. Otherwise the card would first show the plan's state and then change to the day's.
    return timeline.isLoading ? 'loading' : view.status;
  }

  function errorMessage() {
    if (view.status === 'error') return view.error.message;
    if (!failure) return undefined;
    return mobileRequestErrorMessage(failure, 'دریافت برنامه تمرینی انجام نشد.');
  }

  function day() {
    if (!summary?.focusedSession) return pending?.days[0] ?? null;
    const id = summary.focusedSession.workout_day_id;
    return (active.data ?? pending)?.days.find((planDay) => planDay.id === id) ?? null;
  }

  return { state: state(), summary, day: day(), errorMessage: errorMessage() };
}
