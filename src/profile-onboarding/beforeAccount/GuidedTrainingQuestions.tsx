/*
 * Asks the training questions one at a time, starting from form values that may already hold
 * answers. The list depends on those values, because the question about home equipment appears
 * only for training at home. Most questions are built by one helper, which stores the tapped
 * answer and then moves on; typed and multiple answers have a button instead. The last question
 * passes the finished values to `onComplete`.
 */
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { answerGroups, ranges } from '@/core/profile/profileAnswers';
import { Button, TextField, TextLink } from '@/design';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { equipmentForHomeTrainingSetup, planDurations } from '@/core/profile/profileOptions';
import { homeSetupOptions, sessionDurationOptions } from '@/core/profile/answerOptions';
import { normalizeOnboardingDigits } from '../questions/onboardingDigits';
import { type ProfileFormValues } from '../answers/profileForm';
import { type ProfileQuestionsProps } from './GuidedSharedProfileQuestions';
import { type PublicAnswer, PublicChoiceCards } from './PublicChoiceCards';
import { PublicQuestionFrame } from './PublicQuestionFrame';
import { useQuestionSteps } from './usePublicAutoAdvance';

const experience: PublicAnswer[] = [
  { value: 'first_month', label: 'ماه اولمه' },
  { value: 'beginner', label: 'مبتدی (زیر ۶ ماه)' },
  { value: 'intermediate', label: 'متوسط (۶ ماه تا ۲ سال)' },
  { value: 'advanced', label: 'پیشرفته (بیش از ۲ سال)' },
];
const locations: PublicAnswer[] = [
  { value: 'home', label: 'خانه' },
  { value: 'gym', label: 'باشگاه' },
];
export const intensities: PublicAnswer[] = [
  { value: 'light', label: 'سبک' },
  { value: 'moderate', label: 'متوسط' },
  { value: 'vigorous', label: 'شدید' },
];
const muscles: PublicAnswer[] = [
  { value: '', label: 'تمرکز ویژه‌ای ندارم' },
  { value: 'chest', label: 'سینه' },
  { value: 'back', label: 'پشت' },
  { value: 'shoulders', label: 'سرشانه' },
  { value: 'biceps', label: 'جلو بازو' },
  { value: 'triceps', label: 'پشت بازو' },
  { value: 'glutes', label: 'سرینی' },
  { value: 'quadriceps', label: 'چهارسر ران' },
  { value: 'hamstrings', label: 'همسترینگ' },
  { value: 'calves', label: 'ساق' },
];
const cautions: PublicAnswer[] = [
  { value: 'lower_back', label: 'احتیاط برای کمر' },
  { value: 'knee', label: 'احتیاط برای زانو' },
  { value: 'shoulder', label: 'احتیاط برای شانه' },
  { value: 'neck', label: 'احتیاط برای گردن' },
  { value: 'wrist', label: 'احتیاط برای مچ' },
  { value: 'other', label: 'مورد احتیاط دیگر' },
];

/**
 * Both ends are included: `daysPerWeek(2, 6)` has length 6 - 2 + 1 = 5 and offers 2, 3, 4, 5 and
 * 6. The value keeps plain digits for the form, and only the label uses Persian ones. If `last` is
 * below `first`, the list is empty.
 */
export const daysPerWeek = (first: number, last: number): PublicAnswer[] =>
  Array.from({ length: last - first + 1 }, (_, index) => first + index).map((days) => ({
    value: String(days),
    label: `${formatPersianNumber(days)} روز در هفته`,
  }));
/**
 * The values are strings because the cards compare them strictly with the string in the form; a
 * number would never appear as selected.
 */
const weeks: PublicAnswer[] = planDurations.map((duration) => ({
  value: String(duration),
  label: `${formatPersianNumber(duration)} هفته`,
}));

/**
 * `stage` is an index into the three stage names passed to the frame. Each question carries its
 * own, since its position in the list can shift.
 */
type TrainingQuestion = { stage: number; title: string; content: ReactNode; footer?: ReactNode };

export function GuidedTrainingQuestions({ initialValues, onComplete, onBack }: ProfileQuestionsProps) {
  const [values, setValues] = useState(initialValues);
  // Set only when the user tries to leave the question, and cleared by the next keystroke.
  const [trainingAgeError, setTrainingAgeError] = useState<string | null>(null);
  const { index, selectAndAdvance, next, back } = useQuestionSteps(onBack);

  /** A question that advances on tap. `toChange` turns the chosen value into form values. */
  const tapQuestion = (
    stage: number,
    title: string,
    answers: readonly PublicAnswer[],
    selected: string,
    toChange: (value: string) => Partial<ProfileFormValues>,
    advance: (answered: ProfileFormValues) => void = next,
  ): TrainingQuestion => ({
    stage,
    title,
    content: (
      <PublicChoiceCards
        answers={answers}
        label={title}
        onSelect={(value) => {
          // One object serves both callbacks. The state still holds the old values in this
          // closure, so the last question couldn't pass its own answer to `onComplete` by reading
          // `values`. `toChange` may return several fields: choosing the gym also empties the home
          // setup and its equipment, so that no answers to a hidden question remain.
          const answered = { ...values, ...toChange(value) };
          // The first callback stores the answer and the second leaves the question. For every
          // question but the last, the second one is `next`.
          selectAndAdvance(
            () => setValues(answered),
            () => advance(answered),
          );
        }}
        selected={selected}
      />
    ),
  });

  // The check returns null when there is no problem. Whatever the problem is, the same message is
  // shown, and the user stays on the question.
  function leaveTrainingAge() {
    const { training_age_months } = answerGroups.trainingAge;
    if (training_age_months.problem(values.training_age_months, new Date()) === null) next();
    else setTrainingAgeError(ranges.trainingAge.errorBeforeAccount);
  }

  // Turns a missing answer into an empty list, so that a user who has passed this question without
  // choosing anything differs from one who hasn't reached it. A list that already exists is kept.
  // Both the skip link and the button end here.
  function leaveCautions() {
    setValues({ ...values, training_cautions: values.training_cautions ?? [] });
    next();
  }

  // Rebuilt on each render, so the answer about the location changes the list straight away. It
  // has nine questions for the gym and ten for home. The extra question comes directly after the
  // location, so at index 4 the user sees the home setup or, for the gym, the session length.
  // Questions before that point keep their index.
  const questions: TrainingQuestion[] = [
    tapQuestion(0, 'چقدر سابقه تمرین مداوم داری؟', experience, values.experience_level, (experience_level) => ({
      experience_level,
    })),
    {
      stage: 0,
      title: 'چند ماه است منظم تمرین می‌کنی؟',
      content: (
        <TextField
          error={trainingAgeError}
          hint="اختیاری است؛ اگر مطمئن نیستی خالی بگذار."
          keyboardType="number-pad"
          label="سابقه تمرین به ماه"
          maxLength={3}
          onChangeText={(text) => {
            setTrainingAgeError(null);
            // The digits are normalized before they are stored, so the later check and the text
            // field both work with the normalized text.
            setValues({ ...values, training_age_months: normalizeOnboardingDigits(text) });
          }}
          value={values.training_age_months}
        />
      ),
      footer: <Button label="ادامه" onPress={leaveTrainingAge} />,
    },
    tapQuestion(
      1,
      'چند روز در هفته تمرین می‌کنی؟',
      daysPerWeek(2, 6),
      values.training_days_per_week,
      (training_days_per_week) => ({ training_days_per_week }),
    ),
    tapQuestion(1, 'کجا تمرین می‌کنی؟', locations, values.training_location, (training_location) => ({
      training_location,
      ...(training_location === 'gym' && { home_training_setup: '', available_equipment: [] }),
    })),
    ...(values.training_location === 'home'
      ? [
          tapQuestion(1, 'در خانه چه امکاناتی داری؟', homeSetupOptions, values.home_training_setup, (setup) => ({
            home_training_setup: setup,
            available_equipment: equipmentForHomeTrainingSetup(
              setup as Parameters<typeof equipmentForHomeTrainingSetup>[0],
            ),
          })),
        ]
      : []),
    tapQuestion(
      1,
      'برای هر جلسه چقدر زمان داری؟',
      sessionDurationOptions,
      values.session_duration_minutes,
      (session_duration_minutes) => ({ session_duration_minutes }),
    ),
    tapQuestion(1, 'شدت معمول تمرینت چقدر است؟', intensities, values.training_intensity, (training_intensity) => ({
      training_intensity,
    })),
    tapQuestion(
      1,
      'دوست داری در برنامه روی کدام عضله بیشتر تمرکز شود؟',
      muscles,
      values.priority_muscle,
      (priority_muscle) => ({ priority_muscle }),
    ),
    {
      stage: 2,
      title: 'برای تمرین مورد احتیاطی داری؟',
      content: (
        <PublicChoiceCards
          answers={cautions}
          label="برای تمرین مورد احتیاطی داری؟"
          onChange={(training_cautions) => setValues({ ...values, training_cautions })}
          selected={values.training_cautions ?? []}
        />
      ),
      footer: (
        <View>
          <TextLink label="رد کردن این سؤال" onPress={leaveCautions} />
          <Button label="ادامه" onPress={leaveCautions} />
        </View>
      ),
    },
    tapQuestion(
      2,
      'این برنامه چند هفته باشد؟',
      weeks,
      values.plan_duration_weeks,
      (plan_duration_weeks) => ({ plan_duration_weeks }),
      onComplete,
    ),
  ];

  // Keeps the position inside the list if the list is shorter than the index expects: with nine
  // questions, index 9 shows the one at position 8. Use `shown`, not `index`, for everything on
  // the screen, otherwise the progress text and the question could disagree.
  const shown = Math.min(index, questions.length - 1);
  // The clamp above is what makes this assertion hold, as the list is never empty.
  const { stage, title, content, footer } = questions[shown]!;
  return (
    <PublicQuestionFrame
      activeStage={stage}
      footer={footer}
      onBack={back}
      progressLabel={`تمرین ${shown + 1} از ${questions.length}`}
      question={shown}
      stageLabel="بخش‌های تمرین"
      stages={['تجربه', 'برنامه', 'ایمنی']}
      testID="public-training-questions"
      title={title}
      totalQuestions={questions.length}
    >
      {content}
    </PublicQuestionFrame>
  );
}
