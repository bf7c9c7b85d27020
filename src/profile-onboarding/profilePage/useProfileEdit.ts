import { useMutation, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useState } from 'react';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { nutritionKeys, profileKeys } from '@/shell/queries/queryKeys';
import { useRefreshMobileProfileStatus } from '@/shell/routing/RouteStateProvider';
import { emptyNutritionBasicsFormValues, emptyNutritionPreferencesFormValues } from '../answers/nutritionForms';
import {
  profileFormValuesForSharedProfile,
  profileFormValuesForTrainingProfile,
  sharedProfileInputForFormValues,
} from '../answers/profileForm';
import { setProfileErrors } from '../questions/fieldMessages';
import { useQuestionForm } from '../questions/useQuestionForm';
import { type ProfileScreenData, sharedProfileOf } from './profileData';
import {
  nutritionFormsForProfile,
  nutritionInputForEdit,
  profilePatchForSection,
  type ProfileSection,
  validateNutritionEdit,
  validateProfileSection,
} from './profileEdit';

const personalValues = ({ profile, shared }: ProfileScreenData) =>
  profile ? profileFormValuesForTrainingProfile(profile) : profileFormValuesForSharedProfile(shared);

const nutritionValues = ({ nutrition }: ProfileScreenData) =>
  nutrition
    ? nutritionFormsForProfile(nutrition)
    : { ...emptyNutritionBasicsFormValues(), ...emptyNutritionPreferencesFormValues() };

/** One form for each section, so that saving one leaves alone what is typed in the others. */
export function useProfileEdit(loaded: ProfileScreenData) {
  const api = useApi(createProfileApi);
  const queryClient = useQueryClient();
  const refreshStatus = useRefreshMobileProfileStatus();
  const [data, setData] = useState(loaded);
  const personal = useQuestionForm(personalValues(loaded));
  const training = useQuestionForm(personalValues(loaded));
  const nutrition = useQuestionForm(nutritionValues(loaded));

  async function saveNutrition(): Promise<boolean> {
    if (!data.nutrition) throw new Error('Nutrition profile is unavailable');
    const values = nutrition.getValues();
    const errors = setProfileErrors(nutrition.setError, validateNutritionEdit(values));
    if (Object.keys(errors).length > 0) return false;
    const saved = await api.saveNutritionProfile(nutritionInputForEdit(data.nutrition, values));
    setData((current) => ({ ...current, nutrition: saved }));
    nutrition.reset(nutritionFormsForProfile(saved));
    return true;
  }

  async function saveProfile(section: 'personal' | 'training'): Promise<boolean> {
    const form = section === 'personal' ? personal : training;
    const values = form.getValues();
    const errors = validateProfileSection(values, section, new Date());
    if (Object.keys(setProfileErrors(form.setError, errors)).length > 0) return false;
    if (!data.profile) {
      const shared = await api.saveSharedProfile(sharedProfileInputForFormValues(values));
      setData((current) => ({ ...current, shared }));
      form.reset(profileFormValuesForSharedProfile(shared));
      return true;
    }
    const patch = profilePatchForSection(values, data.profile, section);
    if (Object.keys(patch).length === 0) return true;
    const profile = await api.updateProfile(patch);
    setData((current) => ({ ...current, profile, shared: sharedProfileOf(profile, current.mode) }));
    form.reset(profileFormValuesForTrainingProfile(profile));
    return true;
  }

  /** Answers whether anything could be saved; what could not shows it at its field. */
  const saving = useMutation({
    mutationFn: (section: ProfileSection) => (section === 'nutrition' ? saveNutrition() : saveProfile(section)),
    onSuccess: (isSaved) => {
      if (!isSaved) return;
      for (const queryKey of [profileKeys.current(), profileKeys.shared(), nutritionKeys.profile()]) {
        void queryClient.invalidateQueries({ queryKey });
      }
      void refreshStatus();
    },
  });

  // What has been changed since isn't saved.
  const forgetSaved = useEffectEvent(({ name }: { name?: string }) => {
    if (name && saving.isSuccess) saving.reset();
  });
  useEffect(() => {
    const subscription = { formState: { values: true }, callback: forgetSaved } as const;
    const ends = [
      personal.subscribe(subscription),
      training.subscribe(subscription),
      nutrition.subscribe(subscription),
    ];
    return () => ends.forEach((end) => end());
  }, [personal, training, nutrition]);

  return {
    data,
    forms: { personal, training, nutrition },
    saving,
    setPhoto(photoUrl: string | null) {
      setData((current) => ({ ...current, shared: { ...current.shared, profile_photo_url: photoUrl } }));
      void queryClient.invalidateQueries({ queryKey: profileKeys.shared() });
    },
    clearMessages() {
      saving.reset();
      for (const { clearErrors } of [personal, training]) clearErrors();
      nutrition.clearErrors();
    },
  };
}
