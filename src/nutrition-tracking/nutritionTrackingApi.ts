import { createFoodLogApi } from '@/food-log/foodLogApi';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { useDownloadingApi } from '@/session/useApi';
import { createClinicalApi } from './clinical/clinicalApi';
import { createFoodPhotoApi } from './photoEstimates/foodPhotoApi';

/** The API for a member's food log, meal photos, laboratory results and supplements. */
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

export const useNutritionTrackingApi = () => useDownloadingApi(createNutritionTrackingApi);
