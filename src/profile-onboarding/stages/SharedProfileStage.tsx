/*
 * Collects the basic profile in three groups of questions: identity, body measures and goal. All
 * groups share one form, and submitting validates the whole of it, not just the group on screen.
 * Valid answers are converted and passed to the caller's onSubmit; otherwise the errors are put on
 * their fields and returned to the flow.
 */
import { Text, View } from 'react-native';
import { type SharedProfileInput } from '@/core/profile/profileRecords';
import { textStyles } from '@/design/text/textStyles';
import { type ProfileFormValues, sharedProfileInputForFormValues } from '../profile/profileForm';
import { validateStep } from '../profile/profileValidation';
import { ControlledChoice, ControlledPersianDatePicker, ControlledTextField } from '../questions/controlledFields';
import { setProfileErrors } from '../questions/fieldMessages';
import { GuidedQuestionFlow } from '../questions/GuidedQuestionFlow';
import { StageFrame } from '../questions/StageFrame';
import { useQuestionForm } from '../questions/useQuestionForm';
import { goalOptions, sexOptions } from './answerOptions';
import { FieldPair } from './FieldPair';
import { type StageProps } from './StageProps';

/**
 * The caller gets converted SharedProfileInput, never raw form text, and gets it only when both
 * validation steps pass. The remaining props, busy and onBack, go straight to the flow.
 */
export function SharedProfileStage({
  initialValues,
  onSubmit,
  ...flow
}: StageProps<ProfileFormValues, SharedProfileInput>) {
  // setError is needed besides getValues because validation runs outside the form, so its messages
  // must be written back to the fields by hand.
  const { control, getValues, setError } = useQuestionForm(initialValues);

  function submit() {
    // Both validation steps get the same values and the same moment, so a check that depends on
    // the date can't come out differently between them.
    const [values, now] = [getValues(), new Date()];
    // The two results merge into one object keyed by field; if both steps report the same field,
    // the message of step 2 wins. If step 2 rejects only height_cm, errors has one key, so
    // onSubmit is skipped.
    const errors = { ...validateStep(values, 1, now), ...validateStep(values, 2, now) };
    if (Object.keys(errors).length === 0) onSubmit(sharedProfileInputForFormValues(values));
    // This runs on success too, with an empty errors object, so the flow gets its result from the
    // same call in both cases.
    return setProfileErrors(setError, errors);
  }

  return (
    <StageFrame
      description="اطلاعات پایه کمک می‌کند برنامه با بدن و هدف واقعی تو هماهنگ شود."
      eyebrow="اطلاعات پایه"
      progress="۱ از ۲"
      title="اول خودت را معرفی کن"
    >
      <GuidedQuestionFlow
        {...flow}
        nextLabel="ادامه"
        onSubmit={submit}
        questions={[
          {
            fields: ['display_name', 'birth_date', 'sex'],
            content: (
              <>
                <ControlledTextField control={control} label="نام نمایشی" name="display_name" />
                <ControlledPersianDatePicker control={control} label="تاریخ تولد" name="birth_date" />
                <ControlledChoice control={control} label="جنسیت" name="sex" options={sexOptions} />
              </>
            ),
          },
          {
            fields: ['height_cm', 'current_weight_kg'],
            content: (
              <>
                <View>
                  <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
                    بدنت را بهتر بشناسیم
                  </Text>
                  <Text style={textStyles.mutedText}>اعداد را با واحد مشخص وارد کن تا برنامه دقیق‌تر تنظیم شود.</Text>
                </View>
                <FieldPair>
                  <ControlledTextField
                    control={control}
                    keyboardType="decimal-pad"
                    label="قد (سانتی‌متر)"
                    name="height_cm"
                    normalizeDigits
                  />
                  <ControlledTextField
                    control={control}
                    keyboardType="decimal-pad"
                    label="وزن (کیلوگرم)"
                    name="current_weight_kg"
                    normalizeDigits
                  />
                </FieldPair>
              </>
            ),
          },
          {
            fields: ['fitness_goal'],
            content: (
              <>
                <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
                  هدف تو چیست؟
                </Text>
                <ControlledChoice control={control} label="هدف اصلی" name="fitness_goal" options={goalOptions} />
              </>
            ),
          },
        ]}
      />
    </StageFrame>
  );
}
