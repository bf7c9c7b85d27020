/*
 * Converts profiles between the records that are stored or sent and the texts and lists that a
 * form edits. Stored or half-finished answers are laid over an empty form on the way in, and
 * `toProfileInput` turns the texts back into numbers and nulls on the way out. `toProfilePatch`
 * builds on that conversion and keeps only what differs from the stored profile. The home setup is
 * resolved in both directions, so the setup and its equipment list are derived together.
 * Validation has to come before the outward conversion.
 */
import { numericValue } from '@/core/numericValue';
import {
  type ProductMode,
  type SharedProfileInput,
  type TrainingProfile,
  type TrainingProfileInput,
  type TrainingProfilePatch,
} from '@/core/profile/profileRecords';
import { availableEquipment, equipmentForHomeTrainingSetup, resolveHomeTrainingSetup } from './profileOptions';

/** A profile as forms hold it: numbers are texts, and what is unanswered is empty. */
export type ProfileFormValues = {
  display_name: string;
  birth_date: string;
  sex: string;
  height_cm: string;
  current_weight_kg: string;
  shoulder_circumference_cm: string;
  waist_circumference_cm: string;
  hip_circumference_cm: string;
  fitness_goal: string;
  experience_level: string;
  training_age_months: string;
  training_days_per_week: string;
  preferred_weekdays: number[];
  priority_muscle: string;
  training_location: string;
  home_training_setup: string;
  available_equipment: string[];
  session_duration_minutes: string;
  training_intensity: string;
  /** Null is unanswered, an empty list is "none". */
  training_cautions: string[] | null;
  plan_duration_weeks: string;
};

/**
 * A function rather than a constant, so each form gets its own arrays. The plan duration is the
 * one answer that starts filled in.
 */
export const emptyProfileFormValues = (): ProfileFormValues => ({
  display_name: '',
  birth_date: '',
  sex: '',
  height_cm: '',
  current_weight_kg: '',
  shoulder_circumference_cm: '',
  waist_circumference_cm: '',
  hip_circumference_cm: '',
  fitness_goal: '',
  experience_level: '',
  training_age_months: '',
  training_days_per_week: '',
  preferred_weekdays: [],
  priority_muscle: '',
  training_location: '',
  home_training_setup: '',
  available_equipment: [],
  session_duration_minutes: '',
  training_intensity: '',
  training_cautions: null,
  plan_duration_weeks: '4',
});

/**
 * Taken from the empty form because types don't exist at run time; a field added to the type must
 * be added there too, and so appears here.
 */
export const profileFormFields = Object.keys(emptyProfileFormValues()) as (keyof ProfileFormValues)[];

/**
 * Keeps an optional answer left blank as null instead of passing blank text on to the number
 * conversion.
 */
const numberOrNull = (text: string): number | null => (text.trim() === '' ? null : numericValue(text));
/**
 * Only null and undefined become empty: a stored 0 turns into "0" and still counts as answered.
 */
const toText = (value: number | null | undefined): string =>
  value === null || value === undefined ? '' : String(value);

/**
 * Height and weight are converted without a check for blank text, unlike the optional
 * measurements, because both are required answers.
 */
export const sharedProfileInputForFormValues = (values: ProfileFormValues): SharedProfileInput => ({
  birth_date: values.birth_date.trim(),
  current_weight_kg: numericValue(values.current_weight_kg),
  display_name: values.display_name.trim(),
  fitness_goal: values.fitness_goal,
  height_cm: numericValue(values.height_cm),
  sex: values.sex,
});

/** Checks nothing: the callers have validated the values. */
export function toProfileInput(values: ProfileFormValues): TrainingProfileInput {
  // Anywhere but at home the setup is null, and the equipment below becomes null with it, whatever
  // the form still holds from an earlier choice of home.
  const setup =
    values.training_location === 'home'
      ? resolveHomeTrainingSetup(values.home_training_setup || null, values.available_equipment)
      : null;
  return {
    ...sharedProfileInputForFormValues(values),
    shoulder_circumference_cm: numberOrNull(values.shoulder_circumference_cm),
    waist_circumference_cm: numberOrNull(values.waist_circumference_cm),
    hip_circumference_cm: numberOrNull(values.hip_circumference_cm),
    experience_level: values.experience_level,
    training_age_months: numberOrNull(values.training_age_months),
    training_days_per_week: numericValue(values.training_days_per_week),
    preferred_weekdays: values.preferred_weekdays.length > 0 ? [...values.preferred_weekdays] : null,
    priority_muscles: values.priority_muscle ? [values.priority_muscle] : null,
    training_location: values.training_location,
    home_training_setup: setup,
    available_equipment: setup && equipmentForHomeTrainingSetup(setup),
    session_duration_minutes: numericValue(values.session_duration_minutes),
    training_intensity: values.training_intensity,
    training_cautions: values.training_cautions ?? [],
    plan_duration_weeks: numericValue(values.plan_duration_weeks),
  };
}

/**
 * Training questions keep their empty values, so the cautions stay null, which means unanswered
 * rather than "none".
 */
export const profileFormValuesForSharedProfile = (profile: SharedProfileInput): ProfileFormValues => ({
  ...emptyProfileFormValues(),
  birth_date: profile.birth_date,
  display_name: profile.display_name,
  fitness_goal: profile.fitness_goal,
  sex: profile.sex,
  height_cm: toText(profile.height_cm),
  current_weight_kg: toText(profile.current_weight_kg),
});

export function profileFormValuesForTrainingProfile(profile: TrainingProfileInput): ProfileFormValues {
  const isAtHome = profile.training_location === 'home';
  // If no setup can be resolved at home, the form gets an empty setup and no equipment, and
  // validation then asks for the choice again.
  const setup = isAtHome ? resolveHomeTrainingSetup(profile.home_training_setup, profile.available_equipment) : null;
  const [muscle, ...otherMuscles] = profile.priority_muscles ?? [];
  // Lists are copied so that changes to the form's arrays don't reach the profile they came from.
  return {
    ...profileFormValuesForSharedProfile(profile),
    shoulder_circumference_cm: toText(profile.shoulder_circumference_cm),
    waist_circumference_cm: toText(profile.waist_circumference_cm),
    hip_circumference_cm: toText(profile.hip_circumference_cm),
    experience_level: profile.experience_level,
    training_age_months: toText(profile.training_age_months),
    training_days_per_week: toText(profile.training_days_per_week),
    preferred_weekdays: [...(profile.preferred_weekdays ?? [])],
    // The form holds one muscle; a stored choice of several stays as it is stored.
    priority_muscle: (otherMuscles.length === 0 && muscle) || '',
    training_location: profile.training_location,
    home_training_setup: setup ?? '',
    available_equipment: isAtHome
      ? setup
        ? equipmentForHomeTrainingSetup(setup)
        : []
      : [...(profile.available_equipment ?? [])],
    session_duration_minutes: toText(profile.session_duration_minutes),
    training_intensity: profile.training_intensity ?? '',
    training_cautions: [...profile.training_cautions],
    plan_duration_weeks: toText(profile.plan_duration_weeks),
  };
}

/**
 * The training questions with what the onboarding knows so far. What the shared questions asked for comes from there: it
 * may have been corrected since the training answers were given.
 */
export function profileFormValuesForOnboarding(
  shared: SharedProfileInput | null,
  training: TrainingProfileInput | null,
): ProfileFormValues {
  // The order of the spreads matters: `shared` comes last and wins, so a weight of 70 in the
  // training answers gives way to a shared 72. Spreading a null `shared` adds nothing.
  if (training) return profileFormValuesForTrainingProfile({ ...training, ...shared });
  return shared ? profileFormValuesForSharedProfile(shared) : emptyProfileFormValues();
}

export const profileToFormValues = (profile: TrainingProfile): ProfileFormValues => {
  const values = profileFormValuesForTrainingProfile(profile);
  // Sorts in place, which leaves the stored profile alone because the conversion above has already
  // copied the list.
  return { ...values, preferred_weekdays: values.preferred_weekdays.sort((first, second) => first - second) };
};

/** The fields in which the form differs from the stored profile. */
export function toProfilePatch(values: ProfileFormValues, stored: TrainingProfile): TrainingProfilePatch {
  // The comparison runs on converted values, so the text "70" equals a stored 70 and isn't
  // reported as a change.
  const input = toProfileInput(values);
  const isChanged = (field: keyof TrainingProfileInput): boolean => {
    // A field absent from the stored profile counts as null, which is how the input writes an
    // optional answer left blank.
    const [changed, kept] = [input[field], stored[field] ?? null];
    if (field === 'available_equipment') {
      // Puts the stored items into the order of `availableEquipment`, so the order in which they
      // were stored plays no part. A missing list and an empty one both join to empty text and
      // count as equal.
      const inOrder = availableEquipment.filter((item) => stored.available_equipment?.includes(item));
      return (input.available_equipment ?? []).join() !== inOrder.join();
    }
    // The form shows several stored muscles as a blank choice. Without this line, saving an
    // untouched form would replace them with null.
    if (field === 'priority_muscles' && !changed && (stored.priority_muscles?.length ?? 0) > 1) return false;
    // Arrays are compared by content, since two separate arrays are never identical: [1, 3]
    // becomes "1,3". Order counts here.
    return Array.isArray(changed) && Array.isArray(kept) ? changed.join() !== kept.join() : changed !== kept;
  };
  const fields = (Object.keys(input) as (keyof TrainingProfileInput)[]).filter(isChanged);
  // An unchanged field is left out, while a cleared one is present as null: blanking a stored
  // waist of 90 yields `waist_circumference_cm: null`.
  return Object.fromEntries(fields.map((field) => [field, input[field]]));
}

/**
 * Null, or a mode with no label of its own, falls back to the label for training and nutrition
 * together.
 */
export const productModeLabel = (mode: ProductMode | string | null): string =>
  ({ training: 'تمرین', nutrition: 'تغذیه' })[mode ?? ''] ?? 'تمرین و تغذیه';
