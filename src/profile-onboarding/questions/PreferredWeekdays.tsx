/*
 * Connects the weekday selector to the preferred_weekdays field of the profile form.
 */
import { type Control, useController } from 'react-hook-form';
import { type ProfileFormValues } from '../profile/profileForm';
import { TrainingWeekdaySelector } from '../profile/TrainingWeekdaySelector';

type PreferredWeekdaysProps = { control: Control<ProfileFormValues>; trainingDays: number };

export function PreferredWeekdays({ control, trainingDays }: PreferredWeekdaysProps) {
  // The selector also gets the number of training days and the field's error. A field without a
  // value counts as no days selected.
  const { field, fieldState } = useController({ control, name: 'preferred_weekdays' });
  return (
    <TrainingWeekdaySelector
      error={fieldState.error?.message}
      onChange={field.onChange}
      selectedWeekdays={field.value ?? []}
      trainingDays={trainingDays}
    />
  );
}
