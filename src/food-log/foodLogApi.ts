/*
 * Sends the food log's requests and repairs the replies that are read as days, history, adherence
 * or recent foods. Requests pass through `send`; `log` adds the `tracking/` prefix, and `day` also
 * runs the reply through `wholeDay`. Changes to entries and free meals return the reply as it
 * came, while planned meals and check-ins give back a repaired day.
 */
import { checkedList } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import {
  type CatalogueEntryInput,
  type DailyCheckInInput,
  type PlannedMealAdjustment,
  type QuickApproximationInput,
  type TrackingHistoryDay,
} from './dailyTrackingRecords';
import { wholeAdherence, wholeDay, wholeHistoryDay, wholeRecentFoods } from './wholeDays';

/** The member's food log, and how closely it follows the plan. */
export function createFoodLogApi(request: SessionRequest) {
  // `log` and `day` may pass on an undefined `method`, which triggers the default too, so a call
  // with only a path is a GET.
  const send = (path: string, method = 'GET', body?: unknown) =>
    request({ path: `/api/v1/nutrition/${path}`, method, body });
  const log = (path: string, method?: string, body?: unknown) => send(`tracking/${path}`, method, body);
  const day = async (path: string, method?: string, body?: object) => wholeDay(await log(path, method, body));
  const range = (start: string, end: string) => new URLSearchParams({ start, end }).toString();

  return {
    getDailyTracking: (date: string) => day(`days/${pathId(date)}`),
    getTrackingHistory: async (start: string, end: string) =>
      checkedList<TrackingHistoryDay>('tracking history', await log(`history?${range(start, end)}`)).map(
        wholeHistoryDay,
      ),
    // Adherence doesn't lie under `tracking/`, so this uses `send` instead of `log`.
    getAdherence: async (start: string, end: string) => wholeAdherence(await send(`adherence?${range(start, end)}`)),
    // Without a limit the parameter is left out. Only undefined counts as no limit, so 0 is sent
    // as `?limit=0`.
    getRecentFoods: async (limit?: number) =>
      wholeRecentFoods(
        checkedList('recent foods', await log(`recent-foods${limit === undefined ? '' : `?limit=${limit}`}`)),
      ),
    addCatalogueFood: (body: CatalogueEntryInput) => log('entries/catalogue', 'POST', body),
    addQuickApproximation: (body: QuickApproximationInput) => log('entries/quick', 'POST', body),
    editEntry: (entryId: string, body: { grams: number }) => log(`entries/${pathId(entryId)}`, 'PUT', body),
    removeEntry: (entryId: string) => log(`entries/${pathId(entryId)}`, 'DELETE'),
    adjustPlannedMeal: (plannedMealId: string, body: PlannedMealAdjustment) =>
      day(`planned-meals/${pathId(plannedMealId)}`, 'PUT', body),
    saveFreeMeal: (mealId: string, body: unknown) => log(`free-meals/${pathId(mealId)}`, 'PUT', body),
    saveDailyCheckIn: (body: DailyCheckInInput) => day('check-in', 'PUT', body),
  };
}
