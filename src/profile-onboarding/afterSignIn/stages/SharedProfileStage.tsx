/*
 * Collects the identity, body and goal answers that come first in the profile, as three questions
 * over one form. `submit` validates them together and converts them for `onSubmit`; errors go back
 * onto the form instead.
 */
import { Text, View } from 'react-native';
import { answerGroups } from '@/core/profile/profileAnswers';
import { type SharedProfileInput } from '@/core/profile/profileRecords';
import { textStyles } from '@/design/text/textStyles';
import { type ProfileFormValues, sharedProfileInputForFormValues } from '../../answers/profileForm';
import { validateStep } from '../../answers/profileValidation';
import { AnswerFields } from '../../questions/AnswerFields';
import { setProfileErrors } from '../../questions/fieldMessages';
import { GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';
import { questionOf } from '../../questions/questionOf';
import { StageFrame } from '../../questions/StageFrame';
import { useQuestionForm } from '../../questions/useQuestionForm';
import { type StageProps } from './StageProps';

const { identity, body, goal } = answerGroups;

export function SharedProfileStage({
  initialValues,
  onSubmit,
  ...flow
}: StageProps<ProfileFormValues, SharedProfileInput>) {
  const { control, getValues, setError } = useQuestionForm(initialValues, flow.refused);

  function submit() {
    // Takes one snapshot and one clock reading, so that both validations and the conversion work
    // on the same values. Two readings around midnight could give the two steps different dates.
    const [values, now] = [getValues(), new Date()];
    // The form is validated as steps 1 and 2 in one go. If both report the same field, the message
    // of step 2 wins, because it is spread later.
    const errors = { ...validateStep(values, 1, now), ...validateStep(values, 2, now) };
    if (Object.keys(errors).length === 0) onSubmit(sharedProfileInputForFormValues(values));
    return setProfileErrors(setError, errors);
  }

  // The body and goal questions are put together by hand because they have their own headings.
  // Their `fields` and their `AnswerFields` come from the same group, and have to stay that way
  // for the flow to know which fields a question contains.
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
          questionOf({ answers: identity, control }),
          {
            fields: Object.keys(body),
            content: (
              <>
                <View>
                  <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
                    بدنت را بهتر بشناسیم
                  </Text>
                  <Text style={textStyles.mutedText}>اعداد را با واحد مشخص وارد کن تا برنامه دقیق‌تر تنظیم شود.</Text>
                </View>
                <AnswerFields answers={body} control={control} />
              </>
            ),
          },
          {
            fields: Object.keys(goal),
            content: (
              <>
                <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
                  هدف تو چیست؟
                </Text>
                <AnswerFields answers={goal} control={control} />
              </>
            ),
          },
        ]}
      />
    </StageFrame>
  );
}
