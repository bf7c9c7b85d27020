/*
 * Asks about training in three groups: experience and measures, days and place, then session and
 * plan settings. The form starts from the whole profile, including the answers of the stage
 * before, and submitting validates all of it at once through profileInputForOnboarding. That call
 * either returns the answers for onSubmit or throws a validation error, whose messages are placed
 * on the fields. The number of training days also steers the form: editing it resets the preferred
 * weekdays and decides which weekday control is shown.
 */
import { useWatch } from 'react-hook-form';
import { StyleSheet, Text, View } from 'react-native';
import { plainNumberText } from '@/core/numericValue';
import { type TrainingProfileInput } from '@/core/profile/profileRecords';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ProfileFormValues } from '../profile/profileForm';
import { getPrimaryTrainingWeekdayPreset } from '../profile/profileOptions';
import { profileInputForOnboarding, type ProfileErrors } from '../profile/profileValidation';
import { ControlledChoice, ControlledMultiChoice, ControlledTextField } from '../questions/controlledFields';
import { isOnboardingFormValidationError, setProfileErrors } from '../questions/fieldMessages';
import { GuidedQuestionFlow } from '../questions/GuidedQuestionFlow';
import { PreferredWeekdays } from '../questions/PreferredWeekdays';
import { StageFrame } from '../questions/StageFrame';
import { TrainingPlace } from '../questions/TrainingPlace';
import { useQuestionForm } from '../questions/useQuestionForm';
import {
  cautionOptions,
  experienceOptions,
  intensityOptions,
  planDurationOptions,
  sessionDurationOptions,
  weekdayOptions,
} from './answerOptions';
import { FieldPair } from './FieldPair';
import { type StageProps } from './StageProps';

/** Asked in the stage before, but judged here again. */
const sharedFieldNames: Partial<Record<keyof ProfileFormValues, string>> = {
  display_name: 'نام نمایشی',
  birth_date: 'تاریخ تولد',
  sex: 'جنسیت',
  height_cm: 'قد',
  current_weight_kg: 'وزن',
  fitness_goal: 'هدف اصلی',
};

/** No count of days, rather than zero, as long as the field is empty. */
const dayCount = (text: string) => Number(plainNumberText(text) || NaN);

/**
 * Each edit of the day count overwrites preferred_weekdays with the primary preset for that count,
 * or with an empty list where there is none, so days picked by hand last only until the count
 * changes. The preset is spread into a new array, which keeps the form from holding the preset
 * list itself.
 */
export function TrainingProfileStage({
  initialValues,
  onSubmit,
  ...flow
}: StageProps<ProfileFormValues, TrainingProfileInput>) {
  const { control, getValues, setError, setValue } = useQuestionForm(initialValues);
  // useWatch re-renders the stage whenever the day count changes; getValues would read it without
  // a re-render, and the weekday control would stay the one for the old count.
  const days = useWatch({ control, name: 'training_days_per_week' });
  // With six days the member picks from weekdayOptions freely; any other count goes to
  // PreferredWeekdays. An empty field gives NaN, which isn't equal to 6, so it takes the second
  // path as well.
  const trainingDays = dayCount(days);

  // Returns the field errors to the flow, or an empty object once the answers have been handed
  // over.
  function submit() {
    let answers: TrainingProfileInput;
    try {
      // Validation and conversion are one step here: a normal return means that the answers
      // passed.
      answers = profileInputForOnboarding(getValues(), new Date());
    } catch (error) {
      // Only validation errors can be shown on fields. Anything else is thrown on, so that a
      // programming error doesn't pass for a wrong answer.
      if (!isOnboardingFormValidationError(error)) throw error;
      // No control in this stage is listed under available_equipment, so its message is taken out
      // of the errors before they are placed.
      const { available_equipment, ...errors }: ProfileErrors = error.errors;
      // The equipment message goes to home_training_setup, the field the member can see, and
      // replaces a message already there. For example, { available_equipment: 'x', sex: 'y' }
      // becomes { sex: 'y', home_training_setup: 'x' }. Without an equipment message the spread
      // adds nothing.
      const placed = { ...errors, ...(available_equipment && { home_training_setup: available_equipment }) };
      // The names of the earlier stage's fields go along because those fields have no control here
      // that could show their message.
      return setProfileErrors(setError, placed, sharedFieldNames);
    }
    // This call stands outside the try block, so an error thrown by onSubmit itself is never
    // treated as a validation error.
    onSubmit(answers);
    return {};
  }

  // The three circumference fields share these props. Without as const, keyboardType would widen
  // to string and no longer fit the prop's literal type.
  const circumference = { control, keyboardType: 'decimal-pad', normalizeDigits: true } as const;
  return (
    <StageFrame
      description="جزئیات تمرین، ساختار برنامه را به زمان و امکانات واقعی تو وصل می‌کند."
      eyebrow="مسیر تمرین"
      progress="۲ از ۲"
      title="برنامه تمرینت را تنظیم کن"
    >
      <GuidedQuestionFlow
        {...flow}
        nextLabel="ذخیره و ادامه"
        onSubmit={submit}
        questions={[
          {
            fields: [
              'experience_level',
              'training_age_months',
              'shoulder_circumference_cm',
              'waist_circumference_cm',
              'hip_circumference_cm',
            ],
            content: (
              <>
                <ControlledChoice
                  control={control}
                  label="سطح تجربه"
                  name="experience_level"
                  options={experienceOptions}
                />
                <ControlledTextField
                  control={control}
                  hint="اگر تمرین منظم نداشتی، خالی بگذار."
                  keyboardType="number-pad"
                  label="سابقه تمرین (ماه، اختیاری)"
                  name="training_age_months"
                  normalizeDigits
                />
                <View style={styles.measures}>
                  <View>
                    <Text accessibilityRole="header" aria-level={2} style={textStyles.name}>
                      اندازه‌های اختیاری
                    </Text>
                    <Text style={textStyles.mutedText}>برای دقت بیشتر، اندازه را با حداکثر دو رقم اعشار وارد کن.</Text>
                  </View>
                  <FieldPair>
                    <ControlledTextField {...circumference} label="دور شانه" name="shoulder_circumference_cm" />
                    <ControlledTextField {...circumference} label="دور کمر" name="waist_circumference_cm" />
                  </FieldPair>
                  <ControlledTextField {...circumference} label="دور باسن" name="hip_circumference_cm" />
                </View>
              </>
            ),
          },
          {
            fields: ['training_days_per_week', 'preferred_weekdays', 'training_location', 'home_training_setup'],
            content: (
              <>
                <ControlledTextField
                  control={control}
                  keyboardType="number-pad"
                  label="روزهای تمرین در هفته"
                  name="training_days_per_week"
                  normalizeDigits
                  onChangeText={(text) =>
                    setValue('preferred_weekdays', [...(getPrimaryTrainingWeekdayPreset(dayCount(text)) ?? [])])
                  }
                />
                {trainingDays === 6 ? (
                  <ControlledMultiChoice
                    control={control}
                    heldAs="numbers"
                    label="روزهای ترجیحی (اختیاری)"
                    name="preferred_weekdays"
                    options={weekdayOptions}
                  />
                ) : (
                  <PreferredWeekdays control={control} trainingDays={trainingDays} />
                )}
                <TrainingPlace control={control} homeLabel="امکانات اصلی خانه" setValue={setValue} />
              </>
            ),
          },
          {
            fields: ['session_duration_minutes', 'training_intensity', 'training_cautions', 'plan_duration_weeks'],
            content: (
              <>
                <ControlledChoice
                  control={control}
                  label="زمان هر جلسه"
                  name="session_duration_minutes"
                  options={sessionDurationOptions}
                />
                <ControlledChoice
                  control={control}
                  label="شدت معمول تمرین"
                  name="training_intensity"
                  options={intensityOptions}
                />
                <ControlledMultiChoice
                  control={control}
                  emptyLabel="موردی ندارم"
                  label="موارد احتیاط"
                  name="training_cautions"
                  options={cautionOptions}
                />
                <ControlledChoice
                  control={control}
                  label="مدت برنامه"
                  name="plan_duration_weeks"
                  options={planDurationOptions}
                />
              </>
            ),
          },
        ]}
      />
    </StageFrame>
  );
}

/**
 * The gap separates the heading, the pair of fields and the single field below them.
 */
const styles = StyleSheet.create({ measures: { gap: korvantaTokens.spacing[4] } });
