import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { irrToToman, isTomanText, tomanToIrr } from '@/core/money/toman';
import { safetyAnswers, safetyFlags } from '@/core/profile/nutritionAnswers';
import { medicalConditionCodes } from '@/core/profile/profileOptions';
import { type NutritionBasicsInput, type TrainingProfileInput } from '@/core/profile/profileRecords';
import { Button, SwitchRow, TextField } from '@/design';
import { type NutritionSafetyInput, type StructuredExerciseInput } from '@/core/profile/nutritionIntakeRecords';
import { type OnboardingState } from '../course/onboardingState';
import { emptySafetyFormValues, safetyInputFromForm } from '../answers/nutritionForms';
import { normalizeOnboardingDigits } from '../questions/onboardingDigits';
import { profileFormValuesForOnboarding } from '../answers/profileForm';
import { profileInputForOnboarding } from '../answers/profileValidation';
import { CheckboxCard } from './CheckboxCard';
import { GuidedTrainingQuestions } from './GuidedTrainingQuestions';
import { type PublicAnswer, PublicChoiceCards } from './PublicChoiceCards';
import { PublicNutritionExerciseQuestions } from './PublicNutritionExerciseQuestions';
import { PublicQuestionFrame } from './PublicQuestionFrame';
import { useQuestionSteps } from './usePublicAutoAdvance';

const conditionLabels: Record<(typeof medicalConditionCodes)[number], string> = {
  controlled_hypertension: 'فشار خون کنترل‌شده',
  lipid_disorder: 'اختلال چربی خون',
  type_2_diabetes_non_insulin: 'دیابت نوع ۲ بدون انسولین',
  stable_gastrointestinal: 'مشکل پایدار گوارشی',
  kidney_disease: 'بیماری کلیه',
  dialysis: 'دیالیز',
  liver_disease: 'بیماری کبد',
  insulin_treated_diabetes: 'دیابت با درمان انسولین',
  other: 'بیماری یا شرایط دیگر',
};

const activityLevels: PublicAnswer[] = [
  { value: 'sedentary', label: 'کم‌تحرک', description: 'بیشتر روز نشسته، بدون تمرین خاص', icon: 'clock' },
  { value: 'light', label: 'کمی فعال', description: 'پیاده‌روی روزانه یا کارهای سبک', icon: 'scale' },
  {
    value: 'moderate',
    label: 'فعالیت متوسط',
    description: 'ورزش منظم یا شغل با تحرک ۳ تا ۵ روز در هفته',
    icon: 'flame',
  },
  {
    value: 'very_active',
    label: 'بسیار فعال',
    description: 'تمرین سنگین روزانه یا فعالیت بدنی شدید',
    icon: 'flash',
  },
];

const dietaryPatterns: PublicAnswer[] = [
  {
    value: 'omnivore',
    label: 'همه‌چیزخوار',
    description: 'انواع مواد غذایی شامل گوشت، مرغ، ماهی، لبنیات و گیاهی',
    icon: 'nutrition',
  },
  {
    value: 'vegetarian',
    label: 'گیاهخوار (به‌زودی)',
    description: 'بدون گوشت، شامل لبنیات و تخم‌مرغ',
    icon: 'nutrition',
    disabled: true,
  },
  {
    value: 'vegan',
    label: 'وگان (به‌زودی)',
    description: 'کاملاً گیاهی، بدون فرآورده‌های حیوانی',
    icon: 'nutrition',
    disabled: true,
  },
];

/** Includes the exercise answers in the mode "nutrition", and the training profile in the mode "both". */
export type PublicNutritionAnswers = {
  safety: NutritionSafetyInput;
  nutritionBasics: NutritionBasicsInput & { plan_style: 'balanced' };
} & ({ structuredExercise: StructuredExerciseInput } | { training: TrainingProfileInput });

type Exercise = { structuredExercise: StructuredExerciseInput } | { training: TrainingProfileInput };

type PublicNutritionOnboardingFlowProps = {
  mode: 'nutrition' | 'both';
  /** The answers so far. */
  state: OnboardingState;
  onComplete: (answers: PublicNutritionAnswers) => void;
  /** Called if validation finds an error in the training answers, or in the shared profile from `state`. */
  onRefusedTraining: (error: unknown) => void;
  onBack: () => void;
};

/** The questions for a nutrition plan: first about training, then about health, activity, budget and diet. */
export function PublicNutritionOnboardingFlow({
  mode,
  state,
  onComplete,
  onRefusedTraining,
  onBack,
}: PublicNutritionOnboardingFlowProps) {
  const [exercise, setExercise] = useState<Exercise | null>(null);
  const [isPastExercise, setIsPastExercise] = useState(false);
  const form = useFoodAnswers(state);

  function leaveExercise(answers: Exercise) {
    setExercise(answers);
    setIsPastExercise(true);
  }

  if (exercise && isPastExercise) {
    return (
      <FoodQuestions
        form={form}
        onBack={() => setIsPastExercise(false)}
        onComplete={(answers) => onComplete({ ...answers, ...exercise })}
      />
    );
  }
  if (mode === 'nutrition') {
    const given = exercise && 'structuredExercise' in exercise ? exercise.structuredExercise : state.structuredExercise;
    return (
      <PublicNutritionExerciseQuestions
        fitnessGoal={state.shared?.fitness_goal}
        initialValue={given}
        onBack={onBack}
        onComplete={(structuredExercise) => leaveExercise({ structuredExercise })}
      />
    );
  }
  const given = exercise && 'training' in exercise ? exercise.training : state.training;
  return (
    <GuidedTrainingQuestions
      initialValues={profileFormValuesForOnboarding(state.shared, given)}
      onBack={onBack}
      onComplete={(values) => {
        try {
          leaveExercise({ training: profileInputForOnboarding(values, new Date()) });
        } catch (error) {
          onRefusedTraining(error);
        }
      }}
    />
  );
}

/** Used by the parent of `FoodQuestions`, so that the answers survive a step back to the training questions. */
function useFoodAnswers({ safety, nutrition, nutritionBasics }: OnboardingState) {
  const given = nutrition ?? nutritionBasics;
  return useState(() => ({
    conditions: safety?.conditions.map(({ code }) => code) ?? [],
    flags: safetyFlags.filter((flag) => safety?.[flag]),
    activity: given?.daily_activity_level ?? 'moderate',
    budget: given ? irrToToman(given.individual_monthly_food_budget_irr) : '',
    pattern: given?.dietary_pattern ?? 'omnivore',
  }));
}

type FoodQuestionsProps = {
  form: ReturnType<typeof useFoodAnswers>;
  onComplete: (answers: Pick<PublicNutritionAnswers, 'safety' | 'nutritionBasics'>) => void;
  onBack: () => void;
};

const BUDGET_QUESTION = 2;

function FoodQuestions({ form: [values, setValues], onComplete, onBack }: FoodQuestionsProps) {
  const [budgetError, setBudgetError] = useState<string | null>(null);
  const { index, selectAndAdvance, moveTo, next, back } = useQuestionSteps(onBack);
  const change = (answers: Partial<typeof values>) => setValues({ ...values, ...answers });

  const toggled = <Item,>(items: readonly Item[], item: Item) =>
    items.includes(item) ? items.filter((other) => other !== item) : [...items, item];

  function finish(pattern: string) {
    if (!isTomanText(values.budget)) {
      setBudgetError('بودجه ماهانه غذا را وارد کن.');
      return moveTo(BUDGET_QUESTION);
    }
    onComplete({
      safety: safetyInputFromForm({
        ...emptySafetyFormValues(),
        ...Object.fromEntries(values.flags.map((flag) => [flag, true])),
        conditions: values.conditions.join(),
      }),
      nutritionBasics: {
        daily_activity_level: values.activity,
        individual_monthly_food_budget_irr: tomanToIrr(values.budget),
        budget_style: 'strict',
        plan_style: 'balanced',
        allergies: [],
        intolerances: [],
        dietary_pattern: pattern,
      },
    });
  }

  const questions: { stage: number; title: string; content: ReactNode; footer?: ReactNode }[] = [
    {
      stage: 0,
      title: 'آیا شرایط پزشکی مشخصی داری؟',
      content: (
        <View style={styles.conditions}>
          {medicalConditionCodes.map((code) => (
            <CheckboxCard
              key={code}
              label={conditionLabels[code]}
              onPress={() => change({ conditions: toggled(values.conditions, code) })}
              selected={values.conditions.includes(code)}
            />
          ))}
          <View>
            {safetyFlags.map((flag) => (
              <SwitchRow
                key={flag}
                label={safetyAnswers[flag].label}
                onValueChange={() => change({ flags: toggled(values.flags, flag) })}
                value={values.flags.includes(flag)}
              />
            ))}
          </View>
        </View>
      ),
      footer: <Button label="ادامه" onPress={next} />,
    },
    {
      stage: 1,
      title: 'میزان فعالیت روزانه‌ات چقدر است؟',
      content: (
        <PublicChoiceCards
          answers={activityLevels}
          label="میزان فعالیت روزانه‌ات چقدر است؟"
          onSelect={(activity) => selectAndAdvance(() => change({ activity }), next)}
          selected={values.activity}
        />
      ),
    },
    {
      stage: 1,
      title: 'بودجه ماهانه غذای تو چقدر است؟',
      content: (
        <TextField
          error={budgetError}
          hint="بودجه شخصی خودت را فقط به تومان وارد کن."
          keyboardType="number-pad"
          label="بودجه ماهانه غذا (تومان)"
          onChangeText={(text) => {
            setBudgetError(null);
            change({ budget: normalizeOnboardingDigits(text) });
          }}
          value={values.budget}
        />
      ),
      footer: <Button label="ادامه" onPress={next} />,
    },
    {
      stage: 2,
      title: 'چه سبک غذایی را ترجیح می‌دهی؟',
      content: (
        <PublicChoiceCards
          answers={dietaryPatterns}
          label="چه سبک غذایی را ترجیح می‌دهی؟"
          onSelect={(pattern) =>
            selectAndAdvance(
              () => change({ pattern }),
              () => finish(pattern),
            )
          }
          selected={values.pattern}
        />
      ),
      footer: <Button label="ادامه و ساخت حساب" onPress={() => finish(values.pattern)} />,
    },
  ];

  const { stage, title, content, footer } = questions[index]!;
  return (
    <PublicQuestionFrame
      activeStage={stage}
      footer={footer}
      onBack={back}
      progressLabel={`سؤال ${index + 1} از ${questions.length}`}
      question={index}
      stageLabel="بخش‌های تغذیه"
      stages={['ایمنی', 'سبک زندگی', 'غذاها']}
      testID="public-nutrition-pre-account"
      title={title}
      totalQuestions={questions.length}
    >
      {content}
    </PublicQuestionFrame>
  );
}

const styles = StyleSheet.create({ conditions: { gap: 8 } });
