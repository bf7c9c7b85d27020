/*
 * Checks that a 404 becomes null in the three reads, while an update rejects with the same error
 * object.
 */
import { ApiError } from '@/core/errors/apiError';
import { createProfileApi } from './profileApi';

test('reading a profile returns null for a 404, but throws other errors', async () => {
  const missing = new ApiError(404, 'Missing');
  const api = createProfileApi(() => Promise.reject(missing));
  expect(await Promise.all([api.getProfile(), api.getSharedProfile(), api.getNutritionProfile()])).toEqual([
    null,
    null,
    null,
  ]);
  await expect(api.updateProfile({})).rejects.toBe(missing);
  // A 500 doesn't mean that the profile is missing, so even a read must pass it on.
  const down = new ApiError(500, 'Down');
  await expect(createProfileApi(() => Promise.reject(down)).getSharedProfile()).rejects.toBe(down);
});
