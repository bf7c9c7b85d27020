/*
 * Asks whether the member trains elsewhere and, if so, for the details. The form holds the
 * answers, `submit` checks them and hands the converted input to `onSubmit`, and
 * `GuidedQuestionFlow` gets the remaining props to run the questions.
 */
import { useWatch } from 'react-hook-form';
import { exerciseAnswers } from '@/core/profile/nutritionAnswers';
import { type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { type ExerciseFormValues, exerciseFormErrors, exerciseInputFromForm } from '../../answers/nutritionForms';
import { ToggleField } from '../../questions/controlledFields';
import { setProfileErrors } from '../../questions/fieldMessages';
import { GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';
import { questionOf } from '../../questions/questionOf';
import { StageFrame } from '../../questions/StageFrame';
import { useQuestionForm } from '../../questions/useQuestionForm';
import { type StageProps } from './StageProps';

export function ExerciseStage({
  initialValues,
  onSubmit,
  ...flow
}: StageProps<ExerciseFormValues, StructuredExerciseInput>) {
  const { control, getValues, setError } = useQuestionForm(initialValues, flow.refused);
  // Watched rather than read with `getValues`, so that flipping the toggle renders again: the flow
  // has one question while it is off and two while it is on.
  const trains = useWatch({ control, name: 'trains' });

  function submit() {
    const errors = exerciseFormErrors(getValues());
    if (Object.keys(errors).length === 0) onSubmit(exerciseInputFromForm(getValues()));
    // Also runs after a successful submit, then with an empty object, so the flow gets a result in
    // both cases.
    return setProfileErrors(setError, errors);
  }

  const activity = {
    fields: [],
    content: <ToggleField control={control} label="تمرین منظم دارم" name="trains" />,
  };
  return (
    <StageFrame
      description="برای برآورد بهتر نیازهای تغذیه، فعالیت خارج از کروانتا را هم در نظر می‌گیریم."
      eyebrow="فعالیت روزمره"
      progress="۲ از ۴"
      title="خارج از کروانتا هم تمرین می‌کنی؟"
    >
      <GuidedQuestionFlow
        {...flow}
        nextLabel="ادامه"
        onSubmit={submit}
        questions={trains ? [activity, questionOf({ answers: exerciseAnswers, control })] : [activity]}
      />
    </StageFrame>
  );
}
