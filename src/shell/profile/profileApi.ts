/*
 * Builds the functions that read and save the training, shared and nutrition profiles through the
 * given `request`. Reading and saving a profile share one inner function, so the reply to a save
 * is checked and parsed just like that to a read. `answered` checks the reply and parses its
 * answers, then `wholeProfile` or `wholeNutrition` parses further fields. Only the reads go
 * through `optionalRead`, so a save rejects on a 404.
 */
import { checkedReply } from '@/core/checkedReply';
import { isRecord } from '@/core/isRecord';
import { instantIn, numberIn, textIn, textsIn } from '@/core/partialRecords';
import { type Answers, answersIn, holdsAnswers } from '@/core/profile/answer';
import { basicsAnswers, preferenceAnswers } from '@/core/profile/nutritionAnswers';
import { profileAnswers, sharedAnswers } from '@/core/profile/profileAnswers';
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
import { updateTimezone } from './updateTimezone';

/**
 * Merged for the check in `answered`: a reply with a field from either table is accepted.
 */
const nutritionAnswers = { ...basicsAnswers, ...preferenceAnswers };

export function createProfileApi(request: SessionRequest) {
  // The reads call this without arguments, which leaves `method` and `body` undefined in the
  // request.
  const training = async (method?: string, body?: TrainingProfilePatch) =>
    wholeProfile<TrainingProfile>('profile', profileAnswers, await request({ path: '/api/v1/profile', method, body }));
  const shared = async (method?: string, body?: SharedProfileInput) => {
    const reply = await request({ path: '/api/v1/profile/shared', method, body });
    return wholeProfile<SharedProfile>('shared profile', sharedAnswers, reply);
  };
  const nutrition = async (method?: string, body?: NutritionProfileInput) =>
    wholeNutrition(await request({ path: '/api/v1/nutrition/profile', method, body }));
  return {
    getProfile: () => optionalRead(training()),
    updateProfile: (body: TrainingProfilePatch) => training('PATCH', body),
    getSharedProfile: () => optionalRead(shared()),
    saveSharedProfile: (body: SharedProfileInput) => shared('PUT', body),
    getNutritionProfile: () => optionalRead(nutrition()),
    saveNutritionProfile: (body: NutritionProfileInput) => nutrition('PUT', body),
    updateTimezone: (timezone: string) => updateTimezone(request, timezone),
  };
}

/**
 * Parses the answers in a reply; an unreadable one becomes null, false or an empty list. Throws if the reply has none
 * of the fields.
 */
function answered<Profile extends object>(name: string, answers: Answers, reply: unknown): Profile {
  // `isRecord` comes first, so that `holdsAnswers` is never given something other than a record.
  const record = checkedReply<Profile>(name, reply, () => isRecord(reply) && holdsAnswers(answers, reply));
  // The parsed answers are spread last and replace the raw values. Fields outside `answers` stay
  // as they were received.
  return { ...record, ...answersIn(answers, record) };
}

/**
 * Serves both profile types, because each has the two fields parsed below. They must follow the
 * spread, or the raw values would win.
 */
function wholeProfile<Profile extends TrainingProfile | SharedProfile>(name: string, answers: Answers, reply: unknown) {
  const profile = answered<Profile>(name, answers, reply);
  return {
    ...profile,
    weight_measured_at: instantIn(profile.weight_measured_at),
    profile_photo_url: textIn(profile.profile_photo_url),
  };
}

/**
 * The lists and slot counts get their own parsers here, after `answered` has dealt with the fields
 * in `nutritionAnswers`.
 */
function wholeNutrition(reply: unknown): NutritionProfile {
  const profile = answered<NutritionProfile>('nutrition profile', nutritionAnswers, reply);
  return {
    ...profile,
    allergies: textsIn(profile.allergies),
    intolerances: textsIn(profile.intolerances),
    favourite_foods: textsIn(profile.favourite_foods),
    disliked_foods: textsIn(profile.disliked_foods),
    effective_main_meal_slots: numberIn(profile.effective_main_meal_slots),
    effective_snack_slots: numberIn(profile.effective_snack_slots),
  };
}
