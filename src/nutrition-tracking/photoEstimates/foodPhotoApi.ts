import { checkedList, checkedReply, recordsOf } from '@/core/checkedReply';
import { numberIn, recordIn, textIn } from '@/core/partialRecords';
import { pathId } from '@/core/pathId';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { privateFilesApi } from '../privateFiles';
import { type FoodPhotoEstimate, type FoodPhotoEstimateItem, type FoodPhotoItemCorrection } from './foodPhotoRecords';

const ESTIMATES = 'tracking/photo-estimates';

const wholeItem = (item: FoodPhotoEstimateItem): FoodPhotoEstimateItem => ({
  ...item,
  name_guess: textIn(item.name_guess) ?? '',
  mapping_status: textIn(item.mapping_status) ?? 'unresolved',
  estimated_amount: numberIn(item.estimated_amount) ?? 0,
  unit: textIn(item.unit) ?? 'g',
});

const wholeEstimate = (estimate: FoodPhotoEstimate): FoodPhotoEstimate => ({
  ...estimate,
  status: textIn(estimate.status) ?? '',
  error_code: textIn(estimate.error_code),
  macro_totals: recordIn(estimate.macro_totals),
  macro_totals_complete: estimate.macro_totals_complete === true,
  // Leaves out items without an id, which couldn't be corrected.
  items: recordsOf<FoodPhotoEstimateItem>(estimate.items)
    .filter(({ item_id }) => textIn(item_id))
    .map(wholeItem),
  created_at: textIn(estimate.created_at) ?? '',
});

/** Also used by `usePhotoUpload`, for the response to an upload. */
export const checkedPhotoEstimate = (reply: unknown): FoodPhotoEstimate =>
  wholeEstimate(
    checkedReply<FoodPhotoEstimate>('photo estimate', reply, ({ id, status }) => Boolean(textIn(id) && textIn(status))),
  );

/** Photos of meals, and the estimates made from them. */
export function createFoodPhotoApi(request: SessionRequest, download: SessionDownload) {
  const send = (path: string, method = 'GET', body?: unknown) =>
    request({ path: `/api/v1/nutrition/${ESTIMATES}${path}`, method, body });
  const estimate = async (path: string, method?: string, body?: object) =>
    checkedPhotoEstimate(await send(path, method, body));
  const files = privateFilesApi(request, download);

  return {
    listPhotoEstimates: async (limit = 20) =>
      checkedList<FoodPhotoEstimate>('photo estimates', await send(`?limit=${limit}`))
        .filter(({ id }) => textIn(id))
        .map(wholeEstimate),
    getPhotoEstimate: (estimateId: string) => estimate(`/${pathId(estimateId)}`),
    correctPhotoItem: (estimateId: string, itemId: string, body: FoodPhotoItemCorrection) =>
      estimate(`/${pathId(estimateId)}/items/${pathId(itemId)}`, 'PATCH', body),
    confirmPhoto: (estimateId: string, body: { entry_date: string }) =>
      send(`/${pathId(estimateId)}/confirm`, 'POST', body),
    confirmFreeMealPhotoPreview: (estimateId: string) => send(`/${pathId(estimateId)}/free-meal-preview`, 'POST'),
    deletePhotoEstimate: (estimateId: string) => send(`/${pathId(estimateId)}`, 'DELETE'),
    grantPhotoAccess: (estimateId: string) => files.grantAccess(`${ESTIMATES}/${pathId(estimateId)}`),
    downloadPhoto: (estimateId: string, token: string) => files.download(`${ESTIMATES}/${pathId(estimateId)}`, token),
  };
}
