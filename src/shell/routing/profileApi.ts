import {
  type NutritionProfile,
  type NutritionProfileInput,
  type SharedProfile,
  type SharedProfileInput,
  type TrainingProfile,
  type TrainingProfilePatch,
} from '@/core/profile/profileRecords';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';

export function createProfileApi(request: SessionRequest) {
  return {
    getProfile: () => optionalRead(request({ path: '/api/v1/profile' }) as Promise<TrainingProfile>),
    updateProfile: (body: TrainingProfilePatch) =>
      request({ path: '/api/v1/profile', method: 'PATCH', body }) as Promise<TrainingProfile>,
    getSharedProfile: () => optionalRead(request({ path: '/api/v1/profile/shared' }) as Promise<SharedProfile>),
    saveSharedProfile: (body: SharedProfileInput) =>
      request({ path: '/api/v1/profile/shared', method: 'PUT', body }) as Promise<SharedProfile>,
    getNutritionProfile: () =>
      optionalRead(request({ path: '/api/v1/nutrition/profile' }) as Promise<NutritionProfile>),
    saveNutritionProfile: (body: NutritionProfileInput) =>
      request({ path: '/api/v1/nutrition/profile', method: 'PUT', body }) as Promise<NutritionProfile>,
    updateTimezone: (timezone: string) =>
      request({ path: '/api/v1/profile/timezone', method: 'PUT', body: { timezone } }),
  };
}
