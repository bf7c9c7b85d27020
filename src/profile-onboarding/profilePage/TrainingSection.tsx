import { type UseFormReturn, useWatch } from 'react-hook-form';
import { plainNumberText } from '@/core/numericValue';
import { type ProfileFormValues } from '../profile/profileForm';
import { getPrimaryTrainingWeekdayPreset, getTrainingWeekdayPresets } from '../profile/profileOptions';
import { ControlledChoice, ControlledMultiChoice, ControlledTextField } from '../questions/controlledFields';
import { PreferredWeekdays } from '../questions/PreferredWeekdays';
import { TrainingPlace } from '../questions/TrainingPlace';
import {
  cautionOptions,
  experienceOptions,
  intensityOptions,
  planDurationOptions,
  sessionDurationOptions,
  weekdayOptions,
} from '../stages/answerOptions';
import { ProfileFormGroup } from './ProfileFormGroup';
import { priorityMuscleOptions } from './profilePageOptions';

const dayCount = (text: string) => Number(plainNumberText(text) || NaN);

export function TrainingSection({ control, setValue }: Pick<UseFormReturn<ProfileFormValues>, 'control' | 'setValue'>) {
  const days = useWatch({ control, name: 'training_days_per_week' });
  const trainingDays = dayCount(days);
  const number = { control, keyboardType: 'number-pad', normalizeDigits: true } as const;
  return (
    <ProfileFormGroup icon="training" title="تنظیمات تمرین">
      <ControlledChoice control={control} label="سطح تجربه" name="experience_level" options={experienceOptions} />
      <ControlledTextField
        {...number}
        label="روز تمرین در هفته"
        name="training_days_per_week"
        onChangeText={(text) =>
          setValue('preferred_weekdays', [...(getPrimaryTrainingWeekdayPreset(dayCount(text)) ?? [])])
        }
      />
      {getTrainingWeekdayPresets(trainingDays).length > 0 && (
        <PreferredWeekdays control={control} trainingDays={trainingDays} />
      )}
      {trainingDays === 6 && (
        <ControlledMultiChoice
          control={control}
          heldAs="numbers"
          label="روزهای ترجیحی (اختیاری)"
          name="preferred_weekdays"
          options={weekdayOptions}
        />
      )}
      <ControlledTextField {...number} label="سابقه تمرین (ماه)" name="training_age_months" />
      <TrainingPlace control={control} homeLabel="امکانات خانه" setValue={setValue} />
      <ControlledChoice
        control={control}
        label="مدت هر جلسه"
        name="session_duration_minutes"
        options={sessionDurationOptions}
      />
      <ControlledChoice control={control} label="شدت تمرین" name="training_intensity" options={intensityOptions} />
      <ControlledChoice control={control} label="مدت برنامه" name="plan_duration_weeks" options={planDurationOptions} />
      <ControlledMultiChoice
        control={control}
        label="ملاحظات ایمنی تمرین"
        name="training_cautions"
        options={cautionOptions}
      />
      <ControlledChoice
        control={control}
        label="عضله اولویت‌دار"
        name="priority_muscle"
        options={priorityMuscleOptions}
      />
    </ProfileFormGroup>
  );
}
