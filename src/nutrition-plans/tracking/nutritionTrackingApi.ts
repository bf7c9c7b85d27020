/*
 * Builds the calls for the food log, photo estimates, laboratory documents and supplements from a
 * session's request and download functions. Small local helpers add the common path prefix, and
 * those that expect a known record or list also check the reply. Calls made with send alone hand
 * the reply on without a check in this module. Reading a photo or laboratory file takes a token
 * that the caller passes to the download call, and there are separate calls for requesting an
 * access grant.
 */
import { checkedList, checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { recordRequest } from '@/session/transport/recordRequest';
import {
  type LabDocument,
  type LabRequest,
  type PrivateAccessGrant,
  type SupplementCatalogueItem,
  type SupplementOrder,
} from './clinicalRecords';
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
import { type FoodPhotoEstimate, type FoodPhotoItemCorrection } from './foodPhotoRecords';

/**
 * Relative to the nutrition prefix, which send, record and file add themselves.
 */
const ESTIMATES = 'tracking/photo-estimates';

/** Also for the reply to an upload, which takes another way. */
export const checkedPhotoEstimate = (reply: unknown): FoodPhotoEstimate =>
  checkedRecord<FoodPhotoEstimate>('photo estimate', reply, ['id', 'status', 'items', 'macro_totals']);

/** A member's food log, and the laboratory results and supplements around the plan. */
export function createNutritionTrackingApi(request: SessionRequest, download: SessionDownload) {
  // Returns the reply as it arrives. Use it directly only where the caller doesn't depend on the
  // reply's shape; otherwise go through list, record, day or estimate.
  const send = (path: string, method = 'GET', body?: unknown) =>
    request({ path: `/api/v1/nutrition/${path}`, method, body });
  const record = recordRequest(request, '/api/v1/nutrition/');
  // The name only labels the list for checkedList; Item is a compile-time promise by the caller
  // and isn't derived from the reply.
  async function list<Item>(name: string, path: string): Promise<Item[]> {
    return checkedList<Item>(name, await send(path));
  }
  async function file(path: string, token: string) {
    // A blank token is refused before a request goes out. Because the function is async, the
    // caller sees a rejected promise and not a synchronous throw.
    if (!token.trim()) throw new Error('A private media access token is required');
    // Encoding keeps characters of the token from being read as query syntax: 'a+b&c' is sent as
    // 'a%2Bb%26c'.
    return download({ path: `/api/v1/nutrition/${path}/file?token=${encodeURIComponent(token)}` });
  }
  // Serves reads and writes alike: adjusting a planned meal and saving a check-in must also be
  // answered with a whole day, including entries and actual_totals.
  const day = (path: string, method?: string, body?: object) =>
    record<DailyTrackingRecord>('daily tracking', ['entries', 'actual_totals'], path, method, body);
  // The path starts after the estimates prefix: '7/items/3' becomes
  // /api/v1/nutrition/tracking/photo-estimates/7/items/3. The reply must be a complete estimate,
  // also after a correction.
  const estimate = async (path: string, method?: string, body?: object) =>
    checkedPhotoEstimate(await send(`${ESTIMATES}/${path}`, method, body));
  // Gives the query without its question mark, so callers add it: range('a', 'b') is
  // 'start=a&end=b'.
  const range = (start: string, end: string) => new URLSearchParams({ start, end }).toString();

  // Ids and dates go through pathId before they become part of a path; a new method with such a
  // parameter has to do the same.
  return {
    getDailyTracking: (date: string) => day(`tracking/days/${pathId(date)}`),
    getTrackingHistory: (start: string, end: string) =>
      list<TrackingHistoryDay>('tracking history', `tracking/history?${range(start, end)}`),
    getAdherence: (start: string, end: string) =>
      record<AdherenceRange>('adherence', ['days', 'weight_trend'], `adherence?${range(start, end)}`),
    // Without a limit the parameter is left out and the server decides. Only undefined does this;
    // 0 is sent as ?limit=0.
    getRecentFoods: (limit?: number) =>
      list<RecentFood>('recent foods', `tracking/recent-foods${limit === undefined ? '' : `?limit=${limit}`}`),
    // The entry calls below don't promise a day record, unlike adjustPlannedMeal and
    // saveDailyCheckIn, so a caller that needs the new totals has to read the day again.
    addCatalogueFood: (body: CatalogueEntryInput) => send('tracking/entries/catalogue', 'POST', body),
    addQuickApproximation: (body: QuickApproximationInput) => send('tracking/entries/quick', 'POST', body),
    editEntry: (entryId: string, body: { grams: number }) => send(`tracking/entries/${pathId(entryId)}`, 'PUT', body),
    removeEntry: (entryId: string) => send(`tracking/entries/${pathId(entryId)}`, 'DELETE'),
    adjustPlannedMeal: (plannedMealId: string, body: PlannedMealAdjustment) =>
      day(`tracking/planned-meals/${pathId(plannedMealId)}`, 'PUT', body),
    saveFreeMeal: (mealId: string, body: unknown) => send(`tracking/free-meals/${pathId(mealId)}`, 'PUT', body),
    saveDailyCheckIn: (body: DailyCheckInInput) => day('tracking/check-in', 'PUT', body),

    // Unlike getRecentFoods, this always sends a limit, 20 if the caller gives none.
    listPhotoEstimates: (limit = 20) => list<FoodPhotoEstimate>('photo estimates', `${ESTIMATES}?limit=${limit}`),
    getPhotoEstimate: (estimateId: string) => estimate(pathId(estimateId)),
    correctPhotoItem: (estimateId: string, itemId: string, body: FoodPhotoItemCorrection) =>
      estimate(`${pathId(estimateId)}/items/${pathId(itemId)}`, 'PATCH', body),
    confirmPhoto: (estimateId: string, body: { entry_date: string }) =>
      send(`${ESTIMATES}/${pathId(estimateId)}/confirm`, 'POST', body),
    confirmFreeMealPhotoPreview: (estimateId: string) =>
      send(`${ESTIMATES}/${pathId(estimateId)}/free-meal-preview`, 'POST'),
    deletePhotoEstimate: (estimateId: string) => send(`${ESTIMATES}/${pathId(estimateId)}`, 'DELETE'),
    // The reply has to carry access_url, whereas downloadPhoto expects the bare token, so the
    // whole URL must not be passed on to it.
    grantPhotoAccess: (estimateId: string) =>
      record<PrivateAccessGrant>(
        'access grant',
        ['access_url'],
        `${ESTIMATES}/${pathId(estimateId)}/access-grant`,
        'POST',
      ),
    downloadPhoto: (estimateId: string, token: string) => file(`${ESTIMATES}/${pathId(estimateId)}`, token),

    confirmTarget: (body: unknown) => send('targets/confirm-update', 'POST', body),

    getLabDocuments: () => list<LabDocument>('laboratory documents', 'labs'),
    deleteLabDocument: (documentId: string) => send(`labs/${pathId(documentId)}`, 'DELETE'),
    grantLabAccess: (documentId: string) =>
      record<PrivateAccessGrant>('access grant', ['access_url'], `labs/${pathId(documentId)}/access-grant`, 'POST'),
    downloadLabDocument: (documentId: string, token: string) => file(`labs/${pathId(documentId)}`, token),
    getLabRequests: () => list<LabRequest>('laboratory requests', 'lab-requests'),

    getSupplementCatalogue: () => list<SupplementCatalogueItem>('supplement catalogue', 'supplements/catalogue'),
    getSupplementOrders: () => list<SupplementOrder>('supplement orders', 'supplement-orders'),
    // Without a body an empty object is posted, not a request with no body.
    acknowledgeSupplementOrder: (orderId: string, body: { adherence_note?: null } = {}) =>
      send(`supplement-orders/${pathId(orderId)}/acknowledge`, 'POST', body),

    getAdaptivePreferences: () => send('adaptive-preferences'),
  };
}

/**
 * Derived from the factory, so a method added there appears in the type without a second
 * declaration.
 */
export type NutritionTrackingApi = ReturnType<typeof createNutritionTrackingApi>;
