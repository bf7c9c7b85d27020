/*
 * Holds the loaded profile data and three forms over it, and saves one section at a time. A save
 * validates the form, sends its values through one shared write, stores the reply in the data and
 * refills the form from it without losing what was typed meanwhile. Since the sections share that
 * write, there is a single busy state and outcome for all of them. The caller gets the data, the
 * forms and the functions to save and to clear messages.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { type FieldValues, type Path, type UseFormReturn } from 'react-hook-form';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { type Write, useWrite } from '@/shell/queries/useWrite';
import { useRefreshMobileProfileStatus } from '@/shell/routing/RouteStateProvider';
import { emptyNutritionBasicsFormValues, emptyNutritionPreferencesFormValues } from '../answers/nutritionForms';
import {
  profileFormValuesForSharedProfile,
  profileFormValuesForTrainingProfile,
  sharedProfileInputForFormValues,
} from '../answers/profileForm';
import { refusalsByField } from '../answers/refusedAnswers';
import { nutritionFormsForProfile, nutritionInputForEdit } from '../answers/storedNutrition';
import { setProfileErrors } from '../questions/fieldMessages';
import { useQuestionForm } from '../questions/useQuestionForm';
import { type ProfileScreenData, sharedProfileOf } from './profileData';
import {
  profilePatchForSection,
  type ProfileSection,
  validateNutritionEdit,
  validateProfileSection,
} from './profileEdit';

/**
 * A training profile takes precedence; the shared profile fills the form only without one.
 */
const personalValues = ({ profile, shared }: ProfileScreenData) =>
  profile ? profileFormValuesForTrainingProfile(profile) : profileFormValuesForSharedProfile(shared);

const nutritionValues = ({ nutrition }: ProfileScreenData) =>
  nutrition
    ? nutritionFormsForProfile(nutrition)
    : { ...emptyNutritionBasicsFormValues(), ...emptyNutritionPreferencesFormValues() };

/** Resets a form to `values`, but keeps the user's changes: the fields that differ from `earlier`. */
function refill<Values extends FieldValues>(form: UseFormReturn<Values>, earlier: Values, values: Values) {
  // Must be read before the reset, which overwrites them.
  const typed = form.getValues();
  form.reset(values);
  // For example, a field was sent as "70" and now holds "72": the reset puts back the reply's
  // "70", and this line restores "72".
  for (const name of changedFields(typed, earlier)) form.setValue(name as Path<Values>, typed[name]);
}

/**
 * Compares by content, so two separate arrays with equal items count as the same. The order of the
 * items matters: ["a", "b"] differs from ["b", "a"].
 */
const changedFields = (typed: FieldValues, earlier: FieldValues) =>
  Object.keys(typed).filter((name) => JSON.stringify(typed[name]) !== JSON.stringify(earlier[name]));

/** One form per section, so that saving one doesn't affect the input in the others. */
export function useProfileEdit(loaded: ProfileScreenData) {
  const api = useApi(createProfileApi);
  const refreshStatus = useRefreshMobileProfileStatus();
  const [data, setData] = useState(loaded);
  const personal = useQuestionForm(personalValues(loaded));
  // Starts with the same values as the personal form. Both hold the whole profile, and the section
  // decides which part is validated and patched.
  const training = useQuestionForm(personalValues(loaded));
  const nutrition = useQuestionForm(nutritionValues(loaded));
  const [isAllSaved, setIsAllSaved] = useState(true);
  const saving = useWrite((write: Write<unknown>) => write, { subject: 'profile' });

  /** Saves the current values of a form. Input during the request stays in the form and counts as unsaved. */
  function send<Values extends FieldValues, Reply extends object>(
    form: UseFormReturn<Values>,
    request: () => Promise<Reply | null>,
    take: (reply: Reply) => Values,
  ) {
    // The baseline for telling later input from what was sent. It is taken before the request
    // starts.
    const sent = form.getValues();
    saving.run({
      async send() {
        try {
          return await request();
        } catch (error) {
          // Puts the service's refusals on their fields, then passes the error on so that the
          // write still counts as failed.
          setProfileErrors(form.setError, refusalsByField(error));
          throw error;
        }
      },
      isRepeatable: true,
      onDone(reply) {
        // Has to run before refill, which replaces the form's values with those of the reply;
        // after that, a difference from the sent values would no longer mean new input.
        setIsAllSaved(changedFields(form.getValues(), sent).length === 0);
        // The reply is null if there was nothing to send; the form then stays as it is, and the
        // save still succeeds. Calling take also stores the reply in the data.
        if (reply) refill(form, sent, take(reply as Reply));
        void refreshStatus();
      },
    });
  }

  function saveNutrition(): boolean {
    const shown = data.nutrition;
    // Without a stored nutrition profile there is nothing to apply the edit to, so nothing is
    // sent.
    if (!shown) return false;
    const values = nutrition.getValues();
    if (Object.keys(setProfileErrors(nutrition.setError, validateNutritionEdit(values))).length > 0) return false;
    // Uses the values that were validated above, even if the form changes before the request is
    // repeated.
    const request = () => api.saveNutritionProfile(nutritionInputForEdit(shown, values));
    send(nutrition, request, (saved) => {
      // Works on the latest data, not on that of this render, so a photo set during the request is
      // kept.
      setData((current) => ({ ...current, nutrition: saved }));
      return nutritionFormsForProfile(saved);
    });
    return true;
  }

  function saveProfile(section: 'personal' | 'training'): boolean {
    const form = section === 'personal' ? personal : training;
    const values = form.getValues();
    const errors = validateProfileSection(values, section, new Date());
    if (Object.keys(setProfileErrors(form.setError, errors)).length > 0) return false;
    if (data.profile) {
      const patch = profilePatchForSection(values, data.profile, section);
      // An empty patch skips the request. It resolves to null, which send treats as done without a
      // reply.
      const request = async () => (Object.keys(patch).length > 0 ? api.updateProfile(patch) : null);
      send(form, request, (profile) => {
        // The shared part is derived anew from the reply, so the two copies of the profile in the
        // data can't drift apart.
        setData((current) => ({ ...current, profile, shared: sharedProfileOf(profile, current.mode) }));
        const saved = profileFormValuesForTrainingProfile(profile);
        // Refills the other form too, so that its next save doesn't send old values.
        refill(form === personal ? training : personal, personalValues(data), saved);
        return saved;
      });
      return true;
    }
    // Without a training profile, the shared profile is sent from whichever of the two forms is
    // being saved.
    const request = () => api.saveSharedProfile(sharedProfileInputForFormValues(values));
    send(form, request, (shared) => {
      setData((current) => ({ ...current, shared }));
      return profileFormValuesForSharedProfile(shared);
    });
    return true;
  }

  // Hides the success message as soon as a field changes.
  const forgetSaved = useEffectEvent(({ name }: { name?: string }) => {
    // A change without a field name, as after a reset of the whole form, leaves the message alone.
    if (name && saving.outcome?.isDone) saving.reset();
  });
  // Subscribes once per form. The effect event reads the current outcome, so the outcome needn't
  // be a dependency.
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
    /** False if a field is invalid, which then shows its error. */
    save(section: ProfileSection): boolean {
      const isSent = section === 'nutrition' ? saveNutrition() : saveProfile(section);
      // Drops the outcome of an earlier save, which would otherwise stand next to the new field
      // errors.
      if (!isSent) saving.reset();
      return isSent;
    },
    isSaving: saving.isBusy,
    outcome: saving.outcome,
    isSaved: Boolean(saving.outcome?.isDone) && isAllSaved,
    // Changes only the data held here. It sends nothing and doesn't touch the forms.
    setPhoto(photoUrl: string | null) {
      setData((current) => ({ ...current, shared: { ...current.shared, profile_photo_url: photoUrl } }));
    },
    clearMessages() {
      // An outcome that isn't done, such as a running save, is left alone.
      if (saving.outcome?.isDone) saving.reset();
      for (const { clearErrors } of [personal, training]) clearErrors();
      nutrition.clearErrors();
    },
  };
}
