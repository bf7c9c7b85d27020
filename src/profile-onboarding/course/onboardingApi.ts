import { checkedRecord, checkedReply, InvalidReplyError } from '@/core/checkedReply';
import { isRecord } from '@/core/isRecord';
import { answersIn, formOf, holdsAnswers } from '@/core/profile/answer';
import { constraintReference, itemReference } from '@/core/profile/catalogueItems';
import { exerciseAnswers } from '@/core/profile/nutritionAnswers';
import { profileAnswers } from '@/core/profile/profileAnswers';
import { type NutritionProfileInput, type ProductMode, type TrainingProfileInput } from '@/core/profile/profileRecords';
import { optionalRead } from '@/session/optionalRead';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { createProfileApi } from '@/shell/profile/profileApi';
import { requestProfileStatus } from '@/shell/profile/profileStatus';
import {
  type NutritionSafetyInput,
  type NutritionSafetyRecord,
  type StructuredExerciseInput,
} from '@/core/profile/nutritionIntakeRecords';

const PROFILE = '/api/v1/profile';
const NUTRITION = '/api/v1/nutrition';

/** Where the answers of the onboarding go. */
export function createOnboardingApi(request: SessionRequest) {
  async function send<Reply>(
    name: string,
    path: string,
    method: string,
    body?: object,
    needed?: (keyof Reply)[],
  ): Promise<Reply> {
    return checkedRecord<Reply>(name, await request({ path, method, body }), needed);
  }
  async function judge(path: string, method: string, body?: NutritionSafetyInput) {
    const reply = await request({ path, method, body });
    return checkedReply<NutritionSafetyRecord>(
      'nutrition safety',
      reply,
      ({ can_continue_onboarding }) => typeof can_continue_onboarding === 'boolean',
    );
  }
  const { getProfile, getSharedProfile, saveSharedProfile, ...nutrition } = createProfileApi(request);
  return {
    getProfile,
    getSharedProfile,
    saveSharedProfile,
    getNutritionProfile: nutrition.getNutritionProfile,
    /** The names of foods stay on the phone. */
    saveNutritionProfile: (profile: NutritionProfileInput) =>
      nutrition.saveNutritionProfile({ ...profile, ...withoutNames(profile) }),
    getProfileStatus: () => requestProfileStatus(request),
    selectProductMode: (product_mode: ProductMode) =>
      send<{ product_mode: ProductMode }>('product mode', `${PROFILE}/mode`, 'POST', { product_mode }),
    /** Again after a step back or a lost reply, it replaces the profile. */
    async createProfile(body: TrainingProfileInput): Promise<void> {
      const reply = await request({ path: PROFILE, method: 'POST', body });
      if (reply === undefined || (isRecord(reply) && holdsAnswers(profileAnswers, reply))) return;
      // Any other JSON may come from a Wi-Fi's login page.
      const [sent, stored] = [body, (await getProfile()) ?? {}].map((record) =>
        JSON.stringify({ ...formOf(profileAnswers, record), available_equipment: null }),
      );
      if (stored !== sent) throw new InvalidReplyError('Invalid profile response');
    },
    /** A preview: nothing is stored. */
    evaluateSafetyProfile: (body: NutritionSafetyInput) => judge(`${NUTRITION}/safety/evaluate`, 'POST', body),
    getSafetyDecision: () => optionalRead(judge(`${NUTRITION}/safety`, 'GET')),
    saveSafetyProfile: (body: NutritionSafetyInput) => judge(`${NUTRITION}/safety`, 'PUT', body),
    async getStructuredExercise(): Promise<StructuredExerciseInput | null> {
      const path = `${NUTRITION}/structured-exercise`;
      const stored = await optionalRead(
        send<StructuredExerciseInput>('structured exercise', path, 'GET', undefined, ['trains']),
      );
      return stored?.trains ? { trains: true, ...answersIn(exerciseAnswers, stored) } : stored && { trains: false };
    },
    saveStructuredExercise: (body: StructuredExerciseInput) =>
      send<StructuredExerciseInput>('structured exercise', `${NUTRITION}/structured-exercise`, 'PUT', body, ['trains']),
    /** Has the targets worked out anew from what is stored. */
    createNutritionEstimate: () =>
      send<{ targets: unknown }>('nutrition estimate', `${NUTRITION}/estimates`, 'POST', undefined, ['targets']),
  };
}

const withoutNames = (profile: NutritionProfileInput) => ({
  allergy_catalogue_items: profile.allergy_catalogue_items?.map(constraintReference) ?? null,
  intolerance_catalogue_items: profile.intolerance_catalogue_items?.map(constraintReference) ?? null,
  favourite_catalogue_items: profile.favourite_catalogue_items?.map(itemReference) ?? null,
  disliked_catalogue_items: profile.disliked_catalogue_items?.map(itemReference) ?? null,
});

export type OnboardingApi = ReturnType<typeof createOnboardingApi>;
