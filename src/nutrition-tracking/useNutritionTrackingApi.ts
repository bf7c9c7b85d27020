/*
 * Gives components the nutrition tracking client, built on the session's request and download
 * functions.
 */
import { createNutritionTrackingApi } from '@/nutrition-plans/tracking/nutritionTrackingApi';
import { type SessionDownload, type SessionRequest, type SessionUpload } from '@/session/transport/nativeTransport';
import { useApi } from '@/session/useApi';

/**
 * `_upload` only keeps `download` in third place.
 */
const createTracking = (request: SessionRequest, _upload: SessionUpload, download: SessionDownload) =>
  createNutritionTrackingApi(request, download);

export const useNutritionTrackingApi = () => useApi(createTracking);
