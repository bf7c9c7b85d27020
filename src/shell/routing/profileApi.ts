import { ApiError } from '@/core/errors/apiError';
import {
  type NutritionProfile,
  type NutritionProfileInput,
  type SharedProfile,
  type SharedProfileInput,
  type TrainingProfile,
  type TrainingProfilePatch,
} from '@/core/profile/profileRecords';
import { type SessionRequest } from '@/session/transport/nativeTransport';

export function createProfileApi(request: SessionRequest) {
  return {
    getProfile: () => absentAsNull<TrainingProfile>(request({ path: '/api/v1/profile' })),
    updateProfile: (body: TrainingProfilePatch) =>
      request({ path: '/api/v1/profile', method: 'PATCH', body }) as Promise<TrainingProfile>,
    getSharedProfile: () => absentAsNull<SharedProfile>(request({ path: '/api/v1/profile/shared' })),
    saveSharedProfile: (body: SharedProfileInput) =>
      request({ path: '/api/v1/profile/shared', method: 'PUT', body }) as Promise<SharedProfile>,
    getNutritionProfile: () => absentAsNull<NutritionProfile>(request({ path: '/api/v1/nutrition/profile' })),
    saveNutritionProfile: (body: NutritionProfileInput) =>
      request({ path: '/api/v1/nutrition/profile', method: 'PUT', body }) as Promise<NutritionProfile>,
    updateTimezone: (timezone: string) =>
      request({ path: '/api/v1/profile/timezone', method: 'PUT', body: { timezone } }),
  };
}

async function absentAsNull<T>(reply: Promise<unknown>): Promise<T | null> {
  try {
    return (await reply) as T;
  } catch (error) {
    if (error instanceof ApiError && error.status === 404) return null;
    throw error;
  }
}
