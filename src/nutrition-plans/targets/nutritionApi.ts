/*
 * Builds the nutrition calls on one session `request`. Most go through `send`, which takes a name
 * for the record, field names of the reply and a path below `NUTRITION`. `safety` and `estimate`
 * wrap it for the endpoints that share a reply type. The getters are wrapped in `optionalRead`;
 * the calls that evaluate, save or generate are not.
 */
import { type NutritionProfile } from '@/core/profile/profileRecords';
import {
  type NutritionSafetyInput,
  type NutritionSafetyRecord,
  type StructuredExerciseInput,
} from '@/core/profile/nutritionIntakeRecords';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { recordRequest } from '@/session/transport/recordRequest';
import { type NutritionEstimate } from './nutritionTargetRecords';
import { wholeEstimate } from './wholeEstimate';

const NUTRITION = '/api/v1/nutrition/';

type ReviewRequirement = { required: boolean; status: string };
type StructuredExercise = StructuredExerciseInput & { source?: string | null };

/** The data behind a plan: safety answers, nutrition profile, exercise, and the targets calculated from them. */
export function createNutritionApi(request: SessionRequest) {
  const send = recordRequest(request, NUTRITION);
  const safety = (path: string, method?: string, input?: NutritionSafetyInput) =>
    send<NutritionSafetyRecord>('nutrition safety', ['can_continue_onboarding', 'outcome'], path, method, input);
  // New and current estimates both pass through `wholeEstimate`, so neither reaches a caller
  // straight from `send`.
  const estimate = async (path: string, method?: string) =>
    wholeEstimate(await send<NutritionEstimate>('nutrition estimate', ['targets'], path, method));
  return {
    getSafety: () => optionalRead(safety('safety')),
    /** Returns the verdict without storing the answers. */
    evaluateSafety: (input: NutritionSafetyInput) => safety('safety/evaluate', 'POST', input),
    saveSafety: (input: NutritionSafetyInput) => safety('safety', 'PUT', input),
    // Sends no input: changes to the profile have to be saved before this call to count in the
    // targets.
    generateEstimate: () => estimate('estimates', 'POST'),
    getCurrentEstimate: () => optionalRead(estimate('estimates/current')),
    getNutritionProfile: () =>
      optionalRead(send<NutritionProfile>('nutrition profile', ['daily_activity_level'], 'profile')),
    // Bypasses `send`, so the reply is not handled as a profile record. The body is a whole
    // profile; to change one field, spread the stored profile first, as `useSwitchWeightRate`
    // does.
    saveNutritionProfile: (body: NutritionProfile) => request({ path: `${NUTRITION}profile`, method: 'PUT', body }),
    getStructuredExercise: () =>
      optionalRead(send<StructuredExercise>('structured exercise', ['trains'], 'structured-exercise')),
    saveStructuredExercise: (input: StructuredExerciseInput) =>
      send<StructuredExercise>('structured exercise', ['trains'], 'structured-exercise', 'PUT', input),
    getReviewRequirement: () =>
      optionalRead(send<ReviewRequirement>('review requirement', ['required'], 'review-requirement')),
  };
}
