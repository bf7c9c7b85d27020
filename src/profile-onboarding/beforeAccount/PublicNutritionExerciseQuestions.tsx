import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { sessionDurationOptions } from '@/core/profile/answerOptions';
import { daysPerWeek, intensities } from './GuidedTrainingQuestions';
import { type PublicAnswer, PublicChoiceCards } from './PublicChoiceCards';
import { PublicQuestionFrame } from './PublicQuestionFrame';
import { useQuestionSteps } from './usePublicAutoAdvance';

type Answers = { trains: string; exercise_type: string; days: string; minutes: string; intensity: string };

const habits: PublicAnswer[] = [
  { value: 'yes', label: 'منظم تمرین می‌کنم' },
  { value: 'no', label: 'تمرین نمی‌کنم' },
];
const types: PublicAnswer[] = [
  { value: 'resistance', label: 'تمرین مقاومتی' },
  { value: 'endurance', label: 'تمرین هوازی و استقامتی' },
  { value: 'mixed', label: 'تمرین ترکیبی' },
  { value: 'other', label: 'نوع دیگر' },
];

const GOALS_THAT_NEED_TRAINING = ['build_muscle', 'muscle_gain'];

function answersOf(exercise: StructuredExerciseInput | null): Answers {
  const unanswered = { exercise_type: '', days: '', minutes: '', intensity: '' };
  if (!exercise) return { trains: '', ...unanswered };
  if (!exercise.trains) return { trains: 'no', ...unanswered };
  const { exercise_type, days_per_week, minutes_per_session, intensity } = exercise;
  return {
    trains: 'yes',
    exercise_type,
    days: String(days_per_week),
    minutes: String(minutes_per_session),
    intensity,
  };
}

type PublicNutritionExerciseQuestionsProps = {
  fitnessGoal: string | undefined;
  initialValue: StructuredExerciseInput | null;
  onComplete: (exercise: StructuredExerciseInput) => void;
  onBack: () => void;
};

/** Asks whether and how the visitor trains. Only shown in the mode "nutrition". */
export function PublicNutritionExerciseQuestions({
  fitnessGoal = '',
  initialValue,
  onComplete,
  onBack,
}: PublicNutritionExerciseQuestionsProps) {
  const [answers, setAnswers] = useState(() => answersOf(initialValue));
  const [needsTraining, setNeedsTraining] = useState(false);
  const { index, selectAndAdvance, next, back } = useQuestionSteps(onBack);

  function answerHabit(trains: string) {
    if (trains === 'yes') {
      setNeedsTraining(false);
      return selectAndAdvance(() => setAnswers({ ...answers, trains }), next);
    }
    const isRefused = GOALS_THAT_NEED_TRAINING.includes(fitnessGoal);
    setNeedsTraining(isRefused);
    selectAndAdvance(
      () => setAnswers({ ...answersOf(null), trains }),
      () => isRefused || onComplete({ trains: false }),
    );
  }

  const finish = (intensity: string) =>
    onComplete({
      trains: true,
      exercise_type: answers.exercise_type || 'other',
      days_per_week: Number(answers.days || 1),
      minutes_per_session: Number(answers.minutes || 30),
      intensity,
    });

  const questions = [
    { title: 'در حال حاضر تمرین منظم داری؟', answers: habits, field: 'trains' },
    { title: 'نوع اصلی تمرینت چیست؟', answers: types, field: 'exercise_type' },
    { title: 'چند روز در هفته تمرین می‌کنی؟', answers: daysPerWeek(1, 7), field: 'days' },
    { title: 'هر جلسه معمولاً چقدر طول می‌کشد؟', answers: sessionDurationOptions, field: 'minutes' },
    { title: 'شدت معمول تمرینت چقدر است؟', answers: intensities, field: 'intensity' },
  ] as const;
  const count = answers.trains === 'no' ? 1 : questions.length;
  const shown = Math.min(index, count - 1);
  const { title, answers: offered, field } = questions[shown]!;

  function select(value: string) {
    if (field === 'trains') return answerHabit(value);
    selectAndAdvance(
      () => setAnswers({ ...answers, [field]: value }),
      () => (field === 'intensity' ? finish(value) : next()),
    );
  }

  return (
    <PublicQuestionFrame
      description="فقط همین اطلاعات برای جلوگیری از دوباره‌شماری انرژی لازم است."
      onBack={back}
      progressLabel={`تمرین ${shown + 1} از ${count}`}
      question={shown}
      stageLabel="بخش تمرین تغذیه"
      testID="public-nutrition-exercise"
      title={title}
      totalQuestions={count}
    >
      <View style={styles.answers}>
        <PublicChoiceCards answers={offered} label={title} onSelect={select} selected={answers[field]} />
        {needsTraining && shown === 0 && (
          <Text accessibilityRole="alert" style={[textStyles.text, styles.refusal]}>
            برای این هدف باید هدفت را تغییر بدهی یا مسیر تمرینی را انتخاب کنی.
          </Text>
        )}
      </View>
    </PublicQuestionFrame>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  answers: { gap: spacing[4] },
  refusal: { color: colors.danger },
});
