import { checkedList, checkedRecord } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { privateFilesApi } from '../privateFiles';
import { type FoodPhotoEstimate, type FoodPhotoItemCorrection } from './foodPhotoRecords';

const ESTIMATES = 'tracking/photo-estimates';

/** Also for the reply to an upload, which takes another way. */
export const checkedPhotoEstimate = (reply: unknown): FoodPhotoEstimate =>
  checkedRecord<FoodPhotoEstimate>('photo estimate', reply, ['id', 'status', 'items', 'macro_totals']);

/** Pictures of meals, and what the service sees in them. */
export function createFoodPhotoApi(request: SessionRequest, download: SessionDownload) {
  const send = (path: string, method = 'GET', body?: unknown) =>
    request({ path: `/api/v1/nutrition/${ESTIMATES}${path}`, method, body });
  const estimate = async (path: string, method?: string, body?: object) =>
    checkedPhotoEstimate(await send(path, method, body));
  const files = privateFilesApi(request, download);

  return {
    listPhotoEstimates: async (limit = 20) =>
      checkedList<FoodPhotoEstimate>('photo estimates', await send(`?limit=${limit}`)),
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
