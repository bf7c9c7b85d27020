/*
 * Collects the basis of the nutrition plan in two questions: activity and food budget, then weekly
 * weight change, dietary pattern, allergies and intolerances. The budget and the weight change are
 * edited as text and checked on submission. If both pass, `nutritionBasicsFromForm` converts the
 * whole form for `onSubmit`; if not, the messages are set on their fields and returned to
 * `GuidedQuestionFlow`.
 */
import { isTomanText } from '@/core/money/toman';
import { type NutritionBasicsInput } from '@/core/profile/profileRecords';
import { type SearchCatalogueOptions } from '../catalogue/useCatalogueSearch';
import {
  type NutritionBasicsFormValues,
  nutritionBasicsFromForm,
  weeklyRateError,
} from '../nutritionIntake/nutritionForms';
import { ControlledChoice, ControlledTextField } from '../questions/controlledFields';
import { setFieldMessages } from '../questions/fieldMessages';
import { GuidedQuestionFlow } from '../questions/GuidedQuestionFlow';
import { StageFrame } from '../questions/StageFrame';
import { useQuestionForm } from '../questions/useQuestionForm';
import { activityOptions, budgetStyleOptions, dietaryPatternOptions } from './answerOptions';
import { ControlledTargetPicker } from './ControlledTargetPicker';
import { type StageProps } from './StageProps';

type NutritionBasicsStageProps = StageProps<NutritionBasicsFormValues, NutritionBasicsInput> & {
  /**
   * Needed by the pickers for allergies and intolerances. It is named in the parameters below so
   * that it doesn't end up in `flow`, which is spread into the question flow.
   */
  searchOptions: SearchCatalogueOptions;
};

export function NutritionBasicsStage({ initialValues, onSubmit, searchOptions, ...flow }: NutritionBasicsStageProps) {
  // This form clears the error of a field when the field changes, so the messages set in `submit`
  // don't have to be removed here.
  const { control, getValues, setError } = useQuestionForm(initialValues);

  function submit() {
    // Read once, so that the values converted below are the same ones that were checked.
    const values = getValues();
    // A truthy result is the message itself, so it serves below as both the condition and the
    // text.
    const rateError = weeklyRateError(values.target_weight_change_kg_per_week);
    // Spreading `false` or undefined adds no key, so a key exists only for a field with an error,
    // and counting the keys tells whether the form is valid. The checks don't stop at the first
    // error: an invalid budget and an invalid weight change are both reported after one press,
    // although they belong to different questions.
    const errors = {
      ...(!isTomanText(values.monthly_food_budget_toman) && {
        monthly_food_budget_toman: 'بودجه ماهانه را وارد کن.',
      }),
      ...(rateError && { target_weight_change_kg_per_week: rateError }),
    };
    // There is no early return, so the line below also runs after `onSubmit`, then with an empty
    // set of errors.
    if (Object.keys(errors).length === 0) onSubmit(nutritionBasicsFromForm(values));
    return setFieldMessages(setError, errors);
  }

  // `normalizeDigits` on the budget and the weight change converts what is typed, so `submit`
  // doesn't meet Persian digits or separators from the keyboard: «۵٬۰۰۰٬۰۰۰» becomes "5000000" and
  // «۰٫۵» becomes "0.5". Each field that `submit` can refuse is listed in the `fields` of its
  // question, the budget in the first and the weight change in the second. Keep that so when
  // moving a control.
  return (
    <StageFrame
      description="بودجه و عادت‌های پایه، ورودی برنامه غذایی هستند؛ محاسبات نهایی در بک‌اند انجام می‌شود."
      eyebrow="پایه تغذیه"
      progress="۳ از ۴"
      title="شرایط واقعی زندگی‌ات را بگو"
    >
      <GuidedQuestionFlow
        {...flow}
        nextLabel="ادامه"
        onSubmit={submit}
        questions={[
          {
            fields: ['daily_activity_level', 'monthly_food_budget_toman', 'budget_style'],
            content: (
              <>
                <ControlledChoice
                  control={control}
                  label="فعالیت روزانه"
                  name="daily_activity_level"
                  options={activityOptions}
                />
                <ControlledTextField
                  control={control}
                  hint="مبلغ را به تومان وارد کن."
                  keyboardType="number-pad"
                  label="بودجه ماهانه غذا"
                  name="monthly_food_budget_toman"
                  normalizeDigits
                />
                <ControlledChoice
                  control={control}
                  label="نوع بودجه"
                  name="budget_style"
                  options={budgetStyleOptions}
                />
              </>
            ),
          },
          {
            fields: ['target_weight_change_kg_per_week', 'dietary_pattern', 'allergies', 'intolerances'],
            content: (
              <>
                <ControlledTextField
                  control={control}
                  hint="اختیاری؛ مقدار امن پیش‌فرض در صورت خالی بودن استفاده می‌شود."
                  keyboardType="decimal-pad"
                  label="تغییر وزن هفتگی (کیلوگرم)"
                  name="target_weight_change_kg_per_week"
                  normalizeDigits
                />
                <ControlledChoice
                  control={control}
                  label="الگوی تغذیه"
                  name="dietary_pattern"
                  options={dietaryPatternOptions}
                />
                <ControlledTargetPicker
                  control={control}
                  includeDetails
                  label="حساسیت‌های غذایی"
                  name="allergies"
                  searchOptions={searchOptions}
                />
                <ControlledTargetPicker
                  control={control}
                  includeDetails
                  label="عدم تحمل غذایی"
                  name="intolerances"
                  searchOptions={searchOptions}
                />
              </>
            ),
          },
        ]}
      />
    </StageFrame>
  );
}
