import { createFoodLogApi } from '@/food-log/foodLogApi';
import { type SessionDownload, type SessionRequest, type SessionUpload } from '@/session/transport/nativeTransport';
import { useApi } from '@/session/useApi';
import { createClinicalApi } from './clinical/clinicalApi';
import { createFoodPhotoApi } from './photoEstimates/foodPhotoApi';

/** A member's food log and its pictures, and the laboratory results and supplements around the plan. */
export function createNutritionTrackingApi(request: SessionRequest, download: SessionDownload) {
  return {
    ...createFoodLogApi(request),
    ...createFoodPhotoApi(request, download),
    ...createClinicalApi(request, download),
    confirmTarget: (body: unknown) =>
      request({ path: '/api/v1/nutrition/targets/confirm-update', method: 'POST', body }),
    getAdaptivePreferences: () => request({ path: '/api/v1/nutrition/adaptive-preferences' }),
  };
}

export type NutritionTrackingApi = ReturnType<typeof createNutritionTrackingApi>;

const createTracking = (request: SessionRequest, _upload: SessionUpload, download: SessionDownload) =>
  createNutritionTrackingApi(request, download);

export const useNutritionTrackingApi = () => useApi(createTracking);
