/*
 * Splits the validation and saving of a profile by section, so that a mistake or a change in one
 * doesn't hold up or join the save of another. Personal and training answers share one form and
 * are told apart here, while nutrition has its own values and checks.
 */
import { problemsOf } from '@/core/profile/answer';
import { basicsAnswers } from '@/core/profile/nutritionAnswers';
import { type TrainingProfile, type TrainingProfilePatch } from '@/core/profile/profileRecords';
import { preferenceErrors } from '../answers/nutritionForms';
import { isPersonal, type ProfileFormValues, toProfilePatch } from '../answers/profileForm';
import { type ProfileErrors, validateStep } from '../answers/profileValidation';
import { type NutritionEditValues } from '../answers/storedNutrition';

export type ProfileSection = 'personal' | 'training' | 'nutrition';

export function validateProfileSection(
  values: ProfileFormValues,
  section: 'personal' | 'training',
  now: Date,
): ProfileErrors {
  // Step 3 of the shared validation covers the training section; steps 1 and 2 together make up
  // the personal one.
  if (section === 'training') return validateStep(values, 3, now);
  // Any other value, such as 'other', is reported as 'required'. The entry is spread last, so it
  // replaces an error the steps may have given for `sex`.
  const isOffered = values.sex === 'female' || values.sex === 'male';
  return { ...validateStep(values, 1, now), ...validateStep(values, 2, now), ...(!isOffered && { sex: 'required' }) };
}

/** The changes to the stored profile that belong to one section. */
export function profilePatchForSection(
  values: ProfileFormValues,
  stored: TrainingProfile,
  section: 'personal' | 'training',
): TrainingProfilePatch {
  // `toProfilePatch` compares the form with the stored profile, so unchanged answers are already
  // left out here.
  const changes = Object.entries(toProfilePatch(values, stored));
  // The comparison serves both sections: for 'training' the right side is false, so the fields
  // that aren't personal stay. A changed weight and a changed number of training days thus end up
  // in separate patches.
  return Object.fromEntries(changes.filter(([field]) => isPersonal(field) === (section === 'personal')));
}

/** The validation errors of the nutrition section, by field. */
export const validateNutritionEdit = (values: NutritionEditValues): Readonly<Record<string, string>> => ({
  ...problemsOf(basicsAnswers, values),
  ...preferenceErrors(values),
});
