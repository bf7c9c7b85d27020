import { checkedRecord } from '@/core/checkedReply';
import { type NutritionProfile } from '@/core/profile/profileRecords';
import {
  type NutritionSafetyInput,
  type NutritionSafetyRecord,
  type StructuredExerciseInput,
} from '@/profile-onboarding/nutritionIntake/nutritionIntakeRecords';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { type NutritionEstimate } from './nutritionTargetRecords';

type ReviewRequirement = { required: boolean; status: string };
type StructuredExercise = StructuredExerciseInput & { source?: string | null };

/** What plans start from: safety, nutrition profile, exercise, and the targets worked out from them. */
export function createNutritionApi(request: SessionRequest) {
  async function send<Reply>(name: string, path: string, method = 'GET', body?: object): Promise<Reply> {
    return checkedRecord<Reply>(name, await request({ path: `/api/v1/nutrition/${path}`, method, body }));
  }
  return {
    getSafety: () => optionalRead(send<NutritionSafetyRecord>('nutrition safety', 'safety')),
    /** A preview: nothing is stored. */
    evaluateSafety: (input: NutritionSafetyInput) =>
      send<NutritionSafetyRecord>('nutrition safety', 'safety/evaluate', 'POST', input),
    saveSafety: (input: NutritionSafetyInput) =>
      send<NutritionSafetyRecord>('nutrition safety', 'safety', 'PUT', input),
    generateEstimate: () => send<NutritionEstimate>('nutrition estimate', 'estimates', 'POST'),
    getCurrentEstimate: () => optionalRead(send<NutritionEstimate>('nutrition estimate', 'estimates/current')),
    getNutritionProfile: () => optionalRead(send<NutritionProfile>('nutrition profile', 'profile')),
    saveNutritionProfile: (profile: NutritionProfile) =>
      send<NutritionProfile>('nutrition profile', 'profile', 'PUT', profile),
    getStructuredExercise: () => optionalRead(send<StructuredExercise>('structured exercise', 'structured-exercise')),
    saveStructuredExercise: (input: StructuredExerciseInput) =>
      send<StructuredExercise>('structured exercise', 'structured-exercise', 'PUT', input),
    getReviewRequirement: () => optionalRead(send<ReviewRequirement>('review requirement', 'review-requirement')),
  };
}

export type NutritionApi = ReturnType<typeof createNutritionApi>;
