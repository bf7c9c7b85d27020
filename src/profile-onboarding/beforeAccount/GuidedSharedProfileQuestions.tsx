/*
 * Asks the shared profile questions one at a time and collects the answers in a single form value.
 * The question list is rebuilt on each render from that value, and the step index picks the one to
 * show. Choice questions advance on tap, while the others have a button that may first check the
 * input. Measurements that are allowed but unusual need an extra confirmation. The last tap hands
 * the complete values to `onComplete`.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { numericValue } from '@/core/numericValue';
import { ranges } from '@/core/profile/profileAnswers';
import { onboarding } from '@/core/translations/fa/onboarding';
import { Button, TextField } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { normalizeOnboardingDigits } from '../questions/onboardingDigits';
import { BirthDatePicker } from '../questions/BirthDatePicker';
import { type ProfileFormValues } from '../answers/profileForm';
import { getProfileBirthDateBounds, profileValidationMessage, validateStep } from '../answers/profileValidation';
import { CheckboxCard } from './CheckboxCard';
import { type PublicAnswer, PublicChoiceCards } from './PublicChoiceCards';
import { PublicQuestionFrame } from './PublicQuestionFrame';
import { useQuestionSteps } from './usePublicAutoAdvance';

/**
 * The training questions take the same props, so both sets of questions work on one form value.
 */
export type ProfileQuestionsProps = {
  /** Only read on mount. */
  initialValues: ProfileFormValues;
  /**
   * Receives the whole form value with the last answer already merged in.
   */
  onComplete: (values: ProfileFormValues) => void;
  /** Called when the user goes back from the first question. */
  onBack: () => void;
};

const sexes: PublicAnswer[] = [
  { value: 'female', label: 'زن', icon: 'genderFemale' },
  { value: 'male', label: 'مرد', icon: 'genderMale' },
];

const goals: PublicAnswer[] = [
  { value: 'lose_weight', label: 'کاهش وزن 🔻' },
  { value: 'gain_weight', label: 'افزایش وزن 🔺️' },
  { value: 'fat_loss', label: 'چربی‌سوزی 🔥' },
  { value: 'build_muscle', label: 'عضله‌سازی 💪' },
  { value: 'body_recomposition', label: 'چربی‌سوزی + عضله‌سازی 🔥💪' },
];

/** In centimetres and kilograms. The user has to confirm values outside these ranges. */
const usual = { height: { min: 140, max: 210 }, weight: { min: 40, max: 180 } };

/**
 * Both ends count as inside: a height of 140 is usual, 139 is not. NaN fails both comparisons, so
 * it is outside any range.
 */
const isBetween = (value: number, { min, max }: { min: number; max: number }) => value >= min && value <= max;

/** The questions that every product mode begins with: name, birth date, sex, measurements and goal. */
export function GuidedSharedProfileQuestions({ initialValues, onComplete, onBack }: ProfileQuestionsProps) {
  const [values, setValues] = useState(initialValues);
  const [errors, setErrors] = useState<Partial<Record<keyof ProfileFormValues, string>>>({});
  // Moves from 'not asked' to 'asked' when unusual measurements are submitted, and the checkbox
  // appears. Ticking it gives 'given', and unticking returns to 'asked' rather than 'not asked',
  // so that the checkbox stays visible.
  const [confirmation, setConfirmation] = useState<'not asked' | 'asked' | 'given'>('not asked');
  const { index, selectAndAdvance, next, back } = useQuestionSteps(onBack);

  // Builds on the `values` of the current render, so a second call in the same handler would
  // overwrite the first one's field. Any edit clears the errors of all fields, and the next press
  // of the button checks again.
  function change(field: keyof ProfileFormValues, value: string) {
    setValues({ ...values, [field]: value });
    setErrors({});
  }

  // A confirmation holds only for the numbers it was given for. Editing either one withdraws it
  // and hides the checkbox, so a new unusual value has to be confirmed again.
  function changeMeasure(field: 'height_cm' | 'current_weight_kg', text: string) {
    change(field, normalizeOnboardingDigits(text));
    setConfirmation('not asked');
  }

  // The date is checked when the user leaves the question, not while picking. An error keeps the
  // question open until a new date clears it.
  function leaveBirthDate() {
    const error = birthDateError(values.birth_date.trim());
    if (error) setErrors({ birth_date: error });
    else next();
  }

  // Parsed on each render, because both the disabled state of the button and `leaveMeasures`
  // compare the numbers, while the form keeps the text.
  const [height, weight] = [numericValue(values.height_cm), numericValue(values.current_weight_kg)];

  // Errors come first, so a confirmation can't get past them. Usual values advance at once.
  // Otherwise the first press only shows the checkbox: with a weight of 185, if the limits admit
  // it, the user stays here until the box is ticked and the button pressed again. Only the errors
  // of the two measurements are read from the validation result.
  function leaveMeasures() {
    const { height_cm, current_weight_kg } = validateStep(values, 2, new Date());
    if (height_cm || current_weight_kg) {
      // A field without an error gets undefined here, so its old message disappears while the
      // other field shows its own.
      setErrors({
        height_cm: height_cm && profileValidationMessage(height_cm),
        current_weight_kg: current_weight_kg && profileValidationMessage(current_weight_kg),
      });
    } else if (isBetween(height, usual.height) && isBetween(weight, usual.weight)) next();
    else if (confirmation === 'given') next();
    else setConfirmation('asked');
  }

  const questions: { title: string; content: ReactNode; footer?: ReactNode }[] = [
    {
      title: 'دوست داری چه صدایت کنیم؟',
      content: (
        <TextField
          autoCapitalize="words"
          autoFocus
          label="نام نمایشی"
          maxLength={80}
          onChangeText={(text) => change('display_name', text)}
          value={values.display_name}
        />
      ),
      footer: <Button disabled={values.display_name.trim().length < 2} label="ادامه" onPress={next} />,
    },
    {
      title: 'چه تاریخی به دنیا آمدی؟',
      content: (
        <View style={styles.fields}>
          <Text style={textStyles.mutedText}>روز، ماه و سال تولد را انتخاب کن.</Text>
          <BirthDatePicker
            error={errors.birth_date}
            label="تاریخ تولد"
            onChange={(date) => change('birth_date', date)}
            testID="public-birth-date"
            value={values.birth_date}
          />
        </View>
      ),
      footer: <Button label="ادامه" onPress={leaveBirthDate} />,
    },
    {
      title: 'جنسیتت چیست؟',
      content: (
        <PublicChoiceCards
          answers={sexes}
          label="جنسیتت چیست؟"
          onSelect={(sex) => selectAndAdvance(() => change('sex', sex), next)}
          selected={values.sex}
          tall
        />
      ),
    },
    {
      title: 'قد و وزنت چقدر است؟',
      content: (
        <View style={styles.fields}>
          <TextField
            error={errors.height_cm}
            hint={ranges.height.hint}
            keyboardType="number-pad"
            label="قد (سانتی‌متر)"
            maxLength={3}
            onChangeText={(text) => changeMeasure('height_cm', text)}
            value={values.height_cm}
          />
          <TextField
            error={errors.current_weight_kg}
            hint={ranges.weight.hint}
            keyboardType="decimal-pad"
            label="وزن فعلی (کیلوگرم)"
            maxLength={6}
            onChangeText={(text) => changeMeasure('current_weight_kg', text)}
            value={values.current_weight_kg}
          />
          {confirmation !== 'not asked' && (
            <CheckboxCard
              label="این مقادیر درست هستند."
              onPress={() => setConfirmation(confirmation === 'given' ? 'asked' : 'given')}
              selected={confirmation === 'given'}
            />
          )}
        </View>
      ),
      footer: (
        <Button
          disabled={!isBetween(height, ranges.height.limits) || !isBetween(weight, ranges.weight.limits)}
          label="ادامه"
          onPress={leaveMeasures}
        />
      ),
    },
    {
      title: 'هدف اصلی تو چیست؟',
      content: (
        <PublicChoiceCards
          answers={goals}
          label="هدف اصلی تو چیست؟"
          onSelect={(goal) =>
            selectAndAdvance(
              () => change('fitness_goal', goal),
              () => onComplete({ ...values, fitness_goal: goal }),
            )
          }
          selected={values.fitness_goal}
        />
      ),
    },
  ];

  // The assertion relies on the index staying inside the list. The goal question calls
  // `onComplete` instead of `next`, so nothing here steps past index 4. In the frame, indexes 0 to
  // 2 belong to stage 0, index 3 to stage 1 and index 4 to stage 2.
  const { title, content, footer } = questions[index]!;
  return (
    <PublicQuestionFrame
      activeStage={Math.max(0, index - 2)}
      footer={footer}
      onBack={back}
      progressLabel={`مرحله ${index + 1} از ${questions.length}`}
      question={index}
      stageLabel="بخش‌های پروفایل"
      stages={['شخصی', 'بدن', 'هدف']}
      testID="public-shared-questions"
      title={title}
      totalQuestions={questions.length}
    >
      {content}
    </PublicQuestionFrame>
  );
}

/**
 * Returns the message to show, or null for an acceptable date. The format and the calendar are
 * checked before the bounds, because the bounds are compared as text.
 */
function birthDateError(birthDate: string): string | null {
  const { birthDateInvalid, birthDateUnder18, birthDateOutOfRange } = onboarding.validation;
  const time = /^\d{4}-\d{2}-\d{2}$/.test(birthDate) ? Date.parse(birthDate) : NaN;
  // Some engines roll an impossible day over instead of rejecting it. If 2001-02-30 is read as 2
  // March, the way back gives 2001-03-02, which differs from the input and is refused. A date
  // without a time is parsed as UTC, and `toISOString` also writes UTC, so the time zone of the
  // device doesn't shift a valid day.
  if (Number.isNaN(time) || new Date(time).toISOString().slice(0, 10) !== birthDate) return birthDateInvalid;
  const { min, max } = getProfileBirthDateBounds(new Date());
  // Text in the form YYYY-MM-DD sorts like the dates themselves. Both bounds are allowed: only a
  // date after `max` or before `min` gets a message.
  if (birthDate > max) return birthDateUnder18;
  return birthDate < min ? birthDateOutOfRange : null;
}

const styles = StyleSheet.create({ fields: { gap: korvantaTokens.spacing[4] } });
