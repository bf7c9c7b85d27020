/*
 * Gathers what the profile page needs into one object. `loadProfile` makes three requests and
 * settles which record supplies the shared fields, using `sharedProfileOf` to cut them out of a
 * training profile.
 */
import {
  type NutritionProfile,
  type ProductMode,
  type SharedProfile,
  type TrainingProfile,
} from '@/core/profile/profileRecords';
import { type createProfileApi } from '@/shell/profile/profileApi';

export type ProfileScreenData = {
  mode: ProductMode;
  profile: TrainingProfile | null;
  shared: SharedProfile;
  nutrition: NutritionProfile | null;
};

/**
 * Copies field by field, so that training answers don't slip into the shared record. The mode
 * comes from the caller.
 */
export const sharedProfileOf = (profile: TrainingProfile, mode: ProductMode): SharedProfile => ({
  birth_date: profile.birth_date,
  current_weight_kg: profile.current_weight_kg,
  display_name: profile.display_name,
  fitness_goal: profile.fitness_goal,
  height_cm: profile.height_cm,
  sex: profile.sex,
  user_id: profile.user_id,
  weight_measured_at: profile.weight_measured_at,
  profile_photo_url: profile.profile_photo_url,
  product_mode: mode,
});

export async function loadProfile(
  api: ReturnType<typeof createProfileApi>,
  mode: ProductMode,
): Promise<ProfileScreenData> {
  // The requests run side by side, and a failure of one fails the whole load.
  const [profile, stored, nutrition] = await Promise.all([
    api.getProfile(),
    api.getSharedProfile(),
    api.getNutritionProfile(),
  ]);
  // A training profile takes precedence over the stored shared record. If both are missing, the
  // load fails.
  const shared = profile ? sharedProfileOf(profile, mode) : stored;
  if (!shared) throw new Error('Shared profile is unavailable');
  return { mode, profile, shared, nutrition };
}
