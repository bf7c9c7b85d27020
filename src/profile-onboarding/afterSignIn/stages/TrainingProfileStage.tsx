/*
 * Collects the training answers over three questions and turns them into a single input.
 * Validation and conversion are one call here: `profileInputForOnboarding` returns the input or
 * throws an error that carries the field errors. The form has the type of the full profile, so it
 * also has room for the answers of the shared stage, which are checked again along with the new
 * ones.
 */
import { StyleSheet, Text, View } from 'react-native';
import { answerGroups, sharedAnswers } from '@/core/profile/profileAnswers';
import { type TrainingProfileInput } from '@/core/profile/profileRecords';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ProfileFormValues } from '../../answers/profileForm';
import { profileInputForOnboarding } from '../../answers/profileValidation';
import { AnswerFields } from '../../questions/AnswerFields';
import { isOnboardingFormValidationError, setProfileErrors } from '../../questions/fieldMessages';
import { GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';
import { questionOf } from '../../questions/questionOf';
import { StageFrame } from '../../questions/StageFrame';
import { TrainingDays } from '../../questions/TrainingDays';
import { TrainingLocation } from '../../questions/TrainingLocation';
import { useQuestionForm } from '../../questions/useQuestionForm';
import { type StageProps } from './StageProps';

const { experience, trainingAge, measures, days, location, session, cautions, duration } = answerGroups;
/**
 * Used twice in the first question, for its `fields` and for its inputs, so that the two can't
 * drift apart.
 */
const practice = { ...experience, ...trainingAge };

/** The labels of the answers from `SharedProfileStage`. This stage validates those answers again. */
const sharedNames = Object.fromEntries(Object.entries(sharedAnswers).map(([field, { label }]) => [field, label]));

export function TrainingProfileStage({
  initialValues,
  onSubmit,
  ...flow
}: StageProps<ProfileFormValues, TrainingProfileInput>) {
  const { control, getValues, setError, setValue } = useQuestionForm(initialValues, flow.refused);

  function submit() {
    // Declared outside the `try` so that `onSubmit` can run after it. Inside, an error thrown by
    // the parent could be taken for a validation error.
    let answers: TrainingProfileInput;
    try {
      answers = profileInputForOnboarding(getValues(), new Date());
    } catch (error) {
      // Other errors are passed on, since they carry no field errors and would otherwise vanish
      // without a trace.
      if (!isOnboardingFormValidationError(error)) throw error;
      // An error can concern a field that has no input in this stage; `sharedNames` supplies the
      // labels for those.
      return setProfileErrors(setError, error.errors, sharedNames);
    }
    onSubmit(answers);
    // No errors remain at this point, so the flow gets an empty object.
    return {};
  }

  // The `fields` of a question have to match the groups it renders, so moving a group to another
  // question means changing both. `TrainingDays` and `TrainingLocation` take `setValue` besides
  // `control`, which lets them write form values directly.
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
            fields: Object.keys({ ...practice, ...measures }),
            content: (
              <>
                <AnswerFields answers={practice} control={control} />
                <View style={styles.measures}>
                  <View>
                    <Text accessibilityRole="header" aria-level={2} style={textStyles.name}>
                      اندازه‌های اختیاری
                    </Text>
                    <Text style={textStyles.mutedText}>برای دقت بیشتر، اندازه را با حداکثر دو رقم اعشار وارد کن.</Text>
                  </View>
                  <AnswerFields answers={measures} control={control} />
                </View>
              </>
            ),
          },
          {
            fields: Object.keys({ ...days, ...location }),
            content: (
              <>
                <TrainingDays control={control} setValue={setValue} />
                <TrainingLocation control={control} setValue={setValue} />
              </>
            ),
          },
          questionOf({ answers: { ...session, ...cautions, ...duration }, control }),
        ]}
      />
    </StageFrame>
  );
}

const styles = StyleSheet.create({ measures: { gap: korvantaTokens.spacing[4] } });
