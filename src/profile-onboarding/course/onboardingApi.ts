/*
 * Turns the onboarding's reads and writes into requests to the profile and nutrition services. All
 * calls go through the one `request` function passed in, so a caller can wrap it to record
 * requests or make them fail. Plain writes drop the reply, while the calls that return a decision
 * or a record check the reply's shape first. The calls hold no state and keep no order; that is up
 * to the caller.
 */
import { checkedRecord, checkedReply } from '@/core/checkedReply';
import { ApiError } from '@/core/errors/apiError';
import { answersIn } from '@/core/profile/answer';
import { constraintReference, itemReference } from '@/core/profile/catalogueItems';
import { exerciseAnswers } from '@/core/profile/nutritionAnswers';
import {
  type NutritionProfileInput,
  type ProductMode,
  type SharedProfileInput,
  type TrainingProfileInput,
} from '@/core/profile/profileRecords';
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

export function createOnboardingApi(request: SessionRequest) {
  /** Ignores the response body. */
  async function send(path: string, method: string, body?: object): Promise<void> {
    // The reply is dropped, but awaiting it still passes a failed request on to the caller.
    await request({ path, method, body });
  }
  // Preview, read and save share this function, so the same check applies to all three. It
  // requires a real boolean in `can_continue_onboarding`, so that a missing flag is not taken for
  // a decision.
  async function judge(path: string, method: string, body?: NutritionSafetyInput) {
    const reply = await request({ path, method, body });
    return checkedReply<NutritionSafetyRecord>(
      'nutrition safety',
      reply,
      ({ can_continue_onboarding }) => typeof can_continue_onboarding === 'boolean',
    );
  }
  const { getProfile, getSharedProfile, getNutritionProfile } = createProfileApi(request);
  return {
    getProfile,
    getSharedProfile,
    saveSharedProfile: (body: SharedProfileInput) => send(`${PROFILE}/shared`, 'PUT', body),
    getNutritionProfile,
    /** Sends foods without their names, which only the phone needs. */
    saveNutritionProfile: (profile: NutritionProfileInput) =>
      send(`${NUTRITION}/profile`, 'PUT', { ...profile, ...withoutNames(profile) }),
    getProfileStatus: () => requestProfileStatus(request),
    async selectProductMode(product_mode: ProductMode) {
      const reply = await request({ path: `${PROFILE}/mode`, method: 'POST', body: { product_mode } });
      return checkedRecord<{ product_mode: ProductMode }>('product mode', reply);
    },
    /** Replaces an existing profile, so it can be sent again after a step back or a lost response. */
    createProfile: (body: TrainingProfileInput) =>
      send(PROFILE, 'POST', body).catch((error: unknown) => {
        // Only this one code means that the profile is there already and can be changed with
        // PATCH. Other failures, such as a lost connection, are passed on, because after them it
        // is unknown whether a profile exists.
        if (!(error instanceof ApiError) || error.code !== 'PROFILE_ALREADY_EXISTS') throw error;
        return send(PROFILE, 'PATCH', body);
      }),
    /** A preview: nothing is stored. */
    evaluateSafetyProfile: (body: NutritionSafetyInput) => judge(`${NUTRITION}/safety/evaluate`, 'POST', body),
    // Goes through `optionalRead`, unlike the preview and the save, because an account may not
    // have a decision yet.
    getSafetyDecision: () => optionalRead(judge(`${NUTRITION}/safety`, 'GET')),
    saveSafetyProfile: (body: NutritionSafetyInput) => judge(`${NUTRITION}/safety`, 'PUT', body),
    async getStructuredExercise(): Promise<StructuredExerciseInput | null> {
      const stored = await optionalRead(
        request({ path: `${NUTRITION}/structured-exercise` }).then((reply) =>
          checkedRecord<StructuredExerciseInput>('structured exercise', reply, ['trains']),
        ),
      );
      // There are three results. Null stays null, so that "not answered" remains different from
      // "does not train". With `trains` false the other stored fields are left out, and with true
      // the answers picked by `exerciseAnswers` are added.
      return stored?.trains ? { trains: true, ...answersIn(exerciseAnswers, stored) } : stored && { trains: false };
    },
    saveStructuredExercise: (body: StructuredExerciseInput) => send(`${NUTRITION}/structured-exercise`, 'PUT', body),
    /** Recalculates the nutrition targets from the stored answers. */
    createNutritionEstimate: () => send(`${NUTRITION}/estimates`, 'POST'),
  };
}

/**
 * Its result is spread after the profile and so replaces the four full lists. A list that is
 * missing or null becomes null, while an empty list stays empty. Allergies and intolerances use
 * another kind of reference than favourite and disliked foods.
 */
const withoutNames = (profile: NutritionProfileInput) => ({
  allergy_catalogue_items: profile.allergy_catalogue_items?.map(constraintReference) ?? null,
  intolerance_catalogue_items: profile.intolerance_catalogue_items?.map(constraintReference) ?? null,
  favourite_catalogue_items: profile.favourite_catalogue_items?.map(itemReference) ?? null,
  disliked_catalogue_items: profile.disliked_catalogue_items?.map(itemReference) ?? null,
});

/**
 * Derived from the factory, so a method added or changed there changes this type as well.
 */
export type OnboardingApi = ReturnType<typeof createOnboardingApi>;
