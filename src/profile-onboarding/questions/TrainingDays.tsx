/*
 * Asks for the number of training days, typed as text, and for the weekdays, both held in the form
 * behind `control`. Typing a count overwrites the weekdays with the primary preset for it, so an
 * edit can't leave weekdays that belong to the old count. The watched count then decides what
 * edits the weekdays: a plain multiple choice for six days, and otherwise
 * `TrainingWeekdaySelector`, which renders nothing for a count without a preset.
 */
import { type Control, useController, type UseFormReturn, useWatch } from 'react-hook-form';
import { numericValue } from '@/core/numericValue';
import { answerGroups } from '@/core/profile/profileAnswers';
import { getPrimaryTrainingWeekdayPreset } from '@/core/profile/profileOptions';
import { type ProfileFormValues } from '../answers/profileForm';
import { ControlledMultiChoice, ControlledTextField } from './controlledFields';
import { TrainingWeekdaySelector } from './TrainingWeekdaySelector';

const { training_days_per_week: days, preferred_weekdays: weekdays } = answerGroups.days;

/** NaN, rather than 0, for an empty field. */
const dayCount = (text: string) => (text.trim() === '' ? NaN : numericValue(text));

type TrainingDaysProps = Pick<UseFormReturn<ProfileFormValues>, 'control' | 'setValue'> & { isOnPage?: boolean };

/** How many days a week the member trains, and on which. */
export function TrainingDays({ control, setValue, isOnPage = false }: TrainingDaysProps) {
  const trainingDays = dayCount(useWatch({ control, name: 'training_days_per_week' }));
  // The text handler spreads the preset into a new array, so the form never holds the shared one.
  // Typing 3 stores [0, 2, 4]; a count without a preset stores an empty list.
  return (
    <>
      <ControlledTextField
        control={control}
        keyboardType="number-pad"
        label={(isOnPage && days.onPage?.label) || days.label}
        name="training_days_per_week"
        normalizeDigits
        onChangeText={(text) =>
          setValue('preferred_weekdays', [...(getPrimaryTrainingWeekdayPreset(dayCount(text)) ?? [])])
        }
      />
      {trainingDays === 6 ? (
        <ControlledMultiChoice
          control={control}
          holdsNumbers
          label={weekdays.label}
          name="preferred_weekdays"
          options={weekdays.options!}
        />
      ) : (
        <PreferredWeekdays control={control} trainingDays={trainingDays} />
      )}
    </>
  );
}

type PreferredWeekdaysProps = { control: Control<ProfileFormValues>; trainingDays: number };

/**
 * A component of its own, so that `useController` runs only while the selector is in use. A hook
 * can't be called in one branch of `TrainingDays`, and for six days `ControlledMultiChoice`
 * controls the same field itself.
 */
function PreferredWeekdays({ control, trainingDays }: PreferredWeekdaysProps) {
  const { field, fieldState } = useController({ control, name: 'preferred_weekdays' });
  return (
    <TrainingWeekdaySelector
      error={fieldState.error?.message}
      onChange={field.onChange}
      selectedWeekdays={field.value}
      trainingDays={trainingDays}
    />
  );
}
