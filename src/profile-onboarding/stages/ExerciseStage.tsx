/*
 * Asks about exercise outside the programme: first a switch and, while it is on, a second question
 * about type, days, minutes and intensity. `GuidedQuestionFlow` receives the questions and
 * `submit`, together with the stage props that aren't used here. On submission the whole form is
 * checked, and either its converted values go to `onSubmit` or the errors go to the fields.
 */
import { useWatch } from 'react-hook-form';
import { type ExerciseFormValues, exerciseFormErrors, exerciseInputFromForm } from '../nutritionIntake/nutritionForms';
import { type StructuredExerciseInput } from '../nutritionIntake/nutritionIntakeRecords';
import { ControlledChoice, ControlledTextField, ToggleField } from '../questions/controlledFields';
import { setFieldMessages } from '../questions/fieldMessages';
import { GuidedQuestionFlow } from '../questions/GuidedQuestionFlow';
import { StageFrame } from '../questions/StageFrame';
import { useQuestionForm } from '../questions/useQuestionForm';
import { exerciseTypeOptions, intensityOptions } from './answerOptions';
import { FieldPair } from './FieldPair';
import { type StageProps } from './StageProps';

export function ExerciseStage({
  initialValues,
  onSubmit,
  ...flow
}: StageProps<ExerciseFormValues, StructuredExerciseInput>) {
  const { control, getValues, setError } = useQuestionForm(initialValues);
  // Watched, so that the second question comes and goes with the switch. The form isn't told to
  // unregister hidden fields, so answers in that question survive switching off and on again.
  const trains = useWatch({ control, name: 'trains' });

  // `getValues` reads the form at the time of the press without subscribing to it, so typing in a
  // field doesn't render the whole stage again. `onSubmit` is reached only with an empty set of
  // errors.
  function submit() {
    const errors = exerciseFormErrors(getValues());
    if (Object.keys(errors).length === 0) onSubmit(exerciseInputFromForm(getValues()));
    return setFieldMessages(setError, errors);
  }

  const activity = {
    fields: [],
    content: <ToggleField control={control} label="تمرین منظم دارم" name="trains" />,
  };
  // `fields` repeats the names of the controls in `content`. Change both together when a control
  // is added or removed.
  const details = {
    fields: ['exercise_type', 'days_per_week', 'minutes_per_session', 'intensity'],
    content: (
      <>
        <ControlledChoice control={control} label="نوع فعالیت" name="exercise_type" options={exerciseTypeOptions} />
        <FieldPair>
          <ControlledTextField
            control={control}
            keyboardType="number-pad"
            label="روز در هفته"
            name="days_per_week"
            normalizeDigits
          />
          <ControlledTextField
            control={control}
            keyboardType="number-pad"
            label="دقیقه در هر جلسه"
            name="minutes_per_session"
            normalizeDigits
          />
        </FieldPair>
        <ControlledChoice control={control} label="شدت فعالیت" name="intensity" options={intensityOptions} />
      </>
    ),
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
        questions={trains ? [activity, details] : [activity]}
      />
    </StageFrame>
  );
}
