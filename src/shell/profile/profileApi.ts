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

// What the forms of the profile page can't be filled without.
const sharedFields = ['birth_date', 'display_name', 'fitness_goal', 'sex'] as const;
const trainingFields = [...sharedFields, 'experience_level', 'training_cautions', 'training_location'] as const;
const nutritionFields = ['daily_activity_level', 'individual_monthly_food_budget_irr'] as const;

export function createProfileApi(request: SessionRequest) {
  const training = async (method?: string, body?: TrainingProfilePatch) =>
    checkedRecord<TrainingProfile>('profile', await request({ path: '/api/v1/profile', method, body }), trainingFields);
  const shared = async (method?: string, body?: SharedProfileInput) => {
    const reply = await request({ path: '/api/v1/profile/shared', method, body });
    return checkedRecord<SharedProfile>('shared profile', reply, sharedFields);
  };
  const nutrition = async (method?: string, body?: NutritionProfileInput) => {
    const reply = await request({ path: '/api/v1/nutrition/profile', method, body });
    return checkedRecord<NutritionProfile>('nutrition profile', reply, nutritionFields);
  };
  return {
    getProfile: () => optionalRead(training()),
    updateProfile: (body: TrainingProfilePatch) => training('PATCH', body),
    getSharedProfile: () => optionalRead(shared()),
    saveSharedProfile: (body: SharedProfileInput) => shared('PUT', body),
    getNutritionProfile: () => optionalRead(nutrition()),
    saveNutritionProfile: (body: NutritionProfileInput) => nutrition('PUT', body),
    updateTimezone: (timezone: string) =>
      request({ path: '/api/v1/profile/timezone', method: 'PUT', body: { timezone } }),
  };
}
