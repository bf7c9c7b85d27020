/*
 * Combines four queries into one nutrition summary with a shared loading flag and error. The
 * timeline is read first, because its date selects the day of the food log and of the plan. It
 * counts towards `loading` but not towards `error`, since the plan or the estimate can still
 * supply a target without it.
 */
import { useDailyTracking } from '@/food-log/useDailyTracking';
import { useLatestPlan } from '@/nutrition-plans/plans/planQueries';
import { useProgramTimeline } from '@/workouts/timeline/useProgramTimeline';
import { useNutritionEstimate } from '@/nutrition-plans/targets/targetQueries';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { getMobileViewState } from '@/shell/connectivity/viewState';
import { useLocalDate } from '@/shell/useLocalDate';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { type HomeNutritionSummary, nutritionSummary } from './homeSummaries';

export type NutritionToday = {
  summary: HomeNutritionSummary;
  timeline?: ProgramTimelineNutrition | null;
  loading: boolean;
  /**
   * One of the queries for the plan, the estimate and the food log has failed, or has no data while offline. `summary`
   * still contains the data of the other queries.
   */
  error: boolean;
  /**
   * Undefined while `error` is false.
   */
  errorMessage?: string;
};

export function useNutritionToday(): NutritionToday {
  const connectivityStatus = useConnectivityStatus();
  const phoneDate = useLocalDate();
  const timeline = useProgramTimeline();
  // Until the timeline has data, the phone's date is used. If the two dates differ, the food log
  // is then queried again for the timeline's day.
  const date = timeline.data?.local_date ?? phoneDate;
  const [plan, estimate, record] = [useLatestPlan(), useNutritionEstimate(), useDailyTracking(date)];

  const views = [
    getMobileViewState(plan, { connectivityStatus }),
    getMobileViewState(estimate, { connectivityStatus }),
    getMobileViewState(record, { connectivityStatus }),
  ];
  // If several queries have failed, the message comes from the first in the order of `views`.
  const failed = views.find((view) => view.status === 'error');
  const isCutOff = views.some((view) => view.status === 'offline' && view.data === undefined);
  return {
    summary: nutritionSummary(plan.data, estimate.data, record.data, date, timeline.data?.nutrition),
    timeline: timeline.data?.nutrition,
    loading: timeline.isLoading || views.some(({ status }) => status === 'loading'),
    error: failed !== undefined || isCutOff,
    errorMessage: failed?.error.message ?? (isCutOff ? 'برای دیدن تغذیه امروز به اینترنت وصل شو.' : undefined),
  };
}
