import { checkedList } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { recordRequest } from '@/session/transport/recordRequest';
import {
  type AdherenceRange,
  type CatalogueEntryInput,
  type DailyCheckInInput,
  type DailyTrackingRecord,
  type PlannedMealAdjustment,
  type QuickApproximationInput,
  type RecentFood,
  type TrackingHistoryDay,
} from './dailyTrackingRecords';

/** What a member ate, day by day, and how near that comes to the plan. */
export function createFoodLogApi(request: SessionRequest) {
  const send = (path: string, method = 'GET', body?: unknown) =>
    request({ path: `/api/v1/nutrition/tracking/${path}`, method, body });
  const record = recordRequest(request, '/api/v1/nutrition/');
  const day = (path: string, method?: string, body?: object) =>
    record<DailyTrackingRecord>('daily tracking', ['entries', 'actual_totals'], `tracking/${path}`, method, body);
  const range = (start: string, end: string) => new URLSearchParams({ start, end }).toString();

  return {
    getDailyTracking: (date: string) => day(`days/${pathId(date)}`),
    getTrackingHistory: async (start: string, end: string) =>
      checkedList<TrackingHistoryDay>('tracking history', await send(`history?${range(start, end)}`)),
    getAdherence: (start: string, end: string) =>
      record<AdherenceRange>('adherence', ['days', 'weight_trend'], `adherence?${range(start, end)}`),
    getRecentFoods: async (limit?: number) =>
      checkedList<RecentFood>(
        'recent foods',
        await send(`recent-foods${limit === undefined ? '' : `?limit=${limit}`}`),
      ),
    addCatalogueFood: (body: CatalogueEntryInput) => send('entries/catalogue', 'POST', body),
    addQuickApproximation: (body: QuickApproximationInput) => send('entries/quick', 'POST', body),
    editEntry: (entryId: string, body: { grams: number }) => send(`entries/${pathId(entryId)}`, 'PUT', body),
    removeEntry: (entryId: string) => send(`entries/${pathId(entryId)}`, 'DELETE'),
    adjustPlannedMeal: (plannedMealId: string, body: PlannedMealAdjustment) =>
      day(`planned-meals/${pathId(plannedMealId)}`, 'PUT', body),
    saveFreeMeal: (mealId: string, body: unknown) => send(`free-meals/${pathId(mealId)}`, 'PUT', body),
    saveDailyCheckIn: (body: DailyCheckInInput) => day('check-in', 'PUT', body),
  };
}
