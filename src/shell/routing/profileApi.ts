/*
 * Builds the profile calls on top of the `request` it is given. Calls that return a record go
 * through `send`, which checks the reply under the record's name. The reads are wrapped in
 * `optionalRead` as well, but the writes are not, so a failed save reaches the caller.
 */
import { checkedRecord } from '@/core/checkedReply';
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
  async function send<Reply>(name: string, path: string, method = 'GET', body?: object): Promise<Reply> {
    // `Reply` is chosen by the caller and exists only at compile time. A rejected request rejects
    // here, before the check.
    return checkedRecord<Reply>(name, await request({ path, method, body }));
  }
  return {
    getProfile: () => optionalRead(send<TrainingProfile>('profile', '/api/v1/profile')),
    updateProfile: (body: TrainingProfilePatch) => send<TrainingProfile>('profile', '/api/v1/profile', 'PATCH', body),
    getSharedProfile: () => optionalRead(send<SharedProfile>('shared profile', '/api/v1/profile/shared')),
    saveSharedProfile: (body: SharedProfileInput) =>
      send<SharedProfile>('shared profile', '/api/v1/profile/shared', 'PUT', body),
    getNutritionProfile: () => optionalRead(send<NutritionProfile>('nutrition profile', '/api/v1/nutrition/profile')),
    saveNutritionProfile: (body: NutritionProfileInput) =>
      send<NutritionProfile>('nutrition profile', '/api/v1/nutrition/profile', 'PUT', body),
    // Calls `request` directly, so the reply is returned without a record check.
    updateTimezone: (timezone: string) =>
      request({ path: '/api/v1/profile/timezone', method: 'PUT', body: { timezone } }),
  };
}
