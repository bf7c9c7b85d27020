/*
 * Converts a training profile between form text and stored records, and works out what an edit has
 * changed. Home equipment follows from the home setup in both directions, so the two can't
 * disagree in a converted profile. Onboarding fills its form from whichever stored profiles exist.
 * The profile page starts from `profileToFormValues` and sends the result of `toProfilePatch`,
 * which converts the form first and then compares records, not text.
 */
import { emptyForm, formOf, recordOf, type Typed } from '@/core/profile/answer';
import { answerGroups, profileAnswers, sharedAnswers } from '@/core/profile/profileAnswers';
import {
  availableEquipment,
  equipmentForHomeTrainingSetup,
  resolveHomeTrainingSetup,
} from '@/core/profile/profileOptions';
import {
  type Held,
  type ProductMode,
  type SharedProfileInput,
  type TrainingProfile,
  type TrainingProfileInput,
  type TrainingProfilePatch,
} from '@/core/profile/profileRecords';

/** A profile as form values, with numbers as text: `height_cm` is "170". */
export type ProfileFormValues = Typed<typeof profileAnswers>;

export const emptyProfileFormValues = (): ProfileFormValues => emptyForm(profileAnswers);

export const profileFormFields = Object.keys(profileAnswers) as (keyof ProfileFormValues)[];

export const sharedProfileInputForFormValues = (values: ProfileFormValues): SharedProfileInput =>
  recordOf(sharedAnswers, values);

/** Doesn't validate the values. */
export function toProfileInput(values: ProfileFormValues): TrainingProfileInput {
  // An empty choice becomes null, and the selected equipment is passed along to settle the setup.
  // Away from home the setup is null, which makes `available_equipment` null below, so a selection
  // left from an earlier location isn't sent.
  const setup =
    values.training_location === 'home'
      ? resolveHomeTrainingSetup(values.home_training_setup || null, values.available_equipment)
      : null;
  return {
    ...recordOf(profileAnswers, values),
    home_training_setup: setup,
    available_equipment: setup && equipmentForHomeTrainingSetup(setup),
  };
}

export const profileFormValuesForSharedProfile = (profile: Held<SharedProfileInput>): ProfileFormValues => ({
  ...emptyProfileFormValues(),
  ...formOf(sharedAnswers, profile),
});

export function profileFormValuesForTrainingProfile(profile: Held<TrainingProfileInput>): ProfileFormValues {
  const values = formOf(profileAnswers, profile);
  // A setup stored with another location is cleared, so it doesn't show up as already chosen if
  // the member switches to home.
  if (profile.training_location !== 'home') return { ...values, home_training_setup: '' };
  const setup = resolveHomeTrainingSetup(profile.home_training_setup, profile.available_equipment);
  return {
    ...values,
    home_training_setup: setup ?? '',
    available_equipment: setup ? equipmentForHomeTrainingSetup(setup) : [],
  };
}

/** If both profiles contain an answer, the shared one wins, because it may be newer. */
export function profileFormValuesForOnboarding(
  shared: SharedProfileInput | null,
  training: TrainingProfileInput | null,
): ProfileFormValues {
  // The spread works key by key, so a null in the shared profile also replaces the training
  // profile's value.
  if (training) return profileFormValuesForTrainingProfile({ ...training, ...shared });
  return shared ? profileFormValuesForSharedProfile(shared) : emptyProfileFormValues();
}

export const profileToFormValues = (profile: TrainingProfile): ProfileFormValues => {
  const values = profileFormValuesForTrainingProfile(profile);
  return { ...values, preferred_weekdays: values.preferred_weekdays.sort((first, second) => first - second) };
};

/** Only the fields that differ from the stored profile. */
export function toProfilePatch(values: ProfileFormValues, stored: TrainingProfile): TrainingProfilePatch {
  const input = toProfileInput(values);
  const isChanged = (field: keyof TrainingProfileInput): boolean => {
    // A field that the stored profile lacks counts as null, so leaving it empty is no change.
    const [changed, kept] = [input[field], stored[field] ?? null];
    if (field === 'available_equipment') {
      // Equipment is compared as a set: the stored items are put in the order of
      // `availableEquipment` first. Stored `pull_up_bar, bodyweight` then equals `bodyweight,
      // pull_up_bar`, and null equals an empty list.
      const inOrder = availableEquipment.filter((item) => stored.available_equipment?.includes(item));
      return (input.available_equipment ?? []).join() !== inOrder.join();
    }
    // The form has one field for priority muscles and leaves it empty when several are stored. An
    // empty field therefore means "not touched" here; without this line, saving any other edit
    // would erase the muscles. With one stored muscle, clearing the field is a real change.
    if (field === 'priority_muscles' && !changed && (stored.priority_muscles?.length ?? 0) > 1) return false;
    // Two arrays are never identical by reference, so their joined contents are compared, and a
    // different order counts as a change.
    return Array.isArray(changed) && Array.isArray(kept) ? changed.join() !== kept.join() : changed !== kept;
  };
  const fields = (Object.keys(input) as (keyof TrainingProfileInput)[]).filter(isChanged);
  return Object.fromEntries(fields.map((field) => [field, input[field]]));
}

/** Whether a field is in the personal section of the profile page; all others are in the training section. */
export const isPersonal = (field: string): boolean => field in sharedAnswers || field in answerGroups.measures;

export const productModeLabel = (mode: ProductMode | string | null): string =>
  ({ training: 'تمرین', nutrition: 'تغذیه' })[mode ?? ''] ?? 'تمرین و تغذیه';
