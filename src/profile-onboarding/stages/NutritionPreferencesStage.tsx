/*
 * Collects the number of meals and snacks, liked and disliked foods, restrictions and the daily
 * reminder, and joins them with the basics from the stage before into one nutrition profile. The
 * basics arrive as a converted record, so they are turned back into form values before
 * `nutritionInputFromForms` combines the two sets. `preferenceErrors` stands between the form and
 * `onSubmit`, and yields one message at most. The reminder time is shown and checked only while
 * the reminder is on.
 */
import { useWatch } from 'react-hook-form';
import { numericValue } from '@/core/numericValue';
import { type NutritionBasicsInput, type NutritionProfileInput } from '@/core/profile/profileRecords';
import { type SearchCatalogueOptions } from '../catalogue/useCatalogueSearch';
import { nutritionBasicsFormValuesForState } from '../nutritionIntake/givenAnswers';
import {
  checkInTimeError,
  nutritionInputFromForms,
  type NutritionPreferencesFormValues,
} from '../nutritionIntake/nutritionForms';
import { ControlledChoice, ControlledTextField, ToggleField } from '../questions/controlledFields';
import { type FieldMessages, setFieldMessages } from '../questions/fieldMessages';
import { GuidedQuestionFlow } from '../questions/GuidedQuestionFlow';
import { StageFrame } from '../questions/StageFrame';
import { useQuestionForm } from '../questions/useQuestionForm';
import { planStartOptions } from './answerOptions';
import { ControlledTargetPicker } from './ControlledTargetPicker';
import { FieldPair } from './FieldPair';
import { type StageProps } from './StageProps';

type NutritionPreferencesStageProps = StageProps<NutritionPreferencesFormValues, NutritionProfileInput> & {
  /** Answered in the stage before, and sent together with these. */
  basics: NutritionBasicsInput | null;
  /**
   * Shared by the pickers for liked and disliked foods.
   */
  searchOptions: SearchCatalogueOptions;
};

export function NutritionPreferencesStage({
  basics,
  initialValues,
  onSubmit,
  searchOptions,
  ...flow
}: NutritionPreferencesStageProps) {
  const { control, getValues, setError } = useQuestionForm(initialValues);
  // Watched, because it decides whether the time field is rendered. Switching the reminder off
  // hides that field but leaves its text in the form, which is why `preferenceErrors` has to look
  // at the switch before it looks at the time.
  const hasCheckIn = useWatch({ control, name: 'daily_check_in_enabled' });

  function submit() {
    const values = getValues();
    const errors = preferenceErrors(values, basics !== null);
    // `preferenceErrors` reports missing basics as an error, so the test of `basics` doesn't
    // change the outcome. It tells TypeScript that `basics` isn't null in the call below.
    if (basics && Object.keys(errors).length === 0) {
      onSubmit(nutritionInputFromForms(nutritionBasicsFormValuesForState(basics), values));
    }
    // Also runs after `onSubmit`, then with an empty object.
    return setFieldMessages(setError, errors);
  }

  // The third question lists `preferred_check_in_time` even while its field is hidden. This does
  // no harm, as that field gets an error from `preferenceErrors` only with the reminder on, when
  // it is visible. The message about missing basics is set on `meals_per_day` and so belongs to
  // the first question.
  return (
    <StageFrame
      description="جزئیات وعده‌ها و ترجیحات، شکل برنامه را مشخص می‌کنند. پیشنهادهای قیمت فقط از داده‌های تأییدشده بک‌اند می‌آیند."
      eyebrow="ترجیحات تغذیه"
      progress="۴ از ۴"
      title="برنامه غذایی را برای زندگی‌ات تنظیم کن"
    >
      <GuidedQuestionFlow
        {...flow}
        nextLabel="بازبینی برنامه"
        onSubmit={submit}
        questions={[
          {
            fields: ['meals_per_day', 'snacks_per_day', 'preferred_plan_start_day'],
            content: (
              <>
                <FieldPair>
                  <ControlledTextField
                    control={control}
                    keyboardType="number-pad"
                    label="وعده اصلی در روز"
                    name="meals_per_day"
                    normalizeDigits
                  />
                  <ControlledTextField
                    control={control}
                    keyboardType="number-pad"
                    label="میان‌وعده در روز"
                    name="snacks_per_day"
                    normalizeDigits
                  />
                </FieldPair>
                <ControlledChoice
                  control={control}
                  label="شروع هفته برنامه"
                  name="preferred_plan_start_day"
                  options={planStartOptions}
                />
              </>
            ),
          },
          {
            fields: ['favourite_foods', 'disliked_foods', 'religious_cultural_exclusions', 'work_shift_context'],
            content: (
              <>
                <ControlledTargetPicker
                  control={control}
                  label="غذاهای مورد علاقه"
                  name="favourite_foods"
                  searchOptions={searchOptions}
                />
                <ControlledTargetPicker
                  control={control}
                  label="غذاهای نامطلوب"
                  name="disliked_foods"
                  searchOptions={searchOptions}
                />
                <ControlledTextField
                  control={control}
                  label="محدودیت فرهنگی یا مذهبی"
                  name="religious_cultural_exclusions"
                />
                <ControlledTextField control={control} label="شرایط کاری یا شیفت (اختیاری)" name="work_shift_context" />
              </>
            ),
          },
          {
            fields: ['preferred_check_in_time'],
            content: (
              <>
                <ToggleField control={control} label="یادآوری ثبت روزانه فعال باشد" name="daily_check_in_enabled" />
                {hasCheckIn && (
                  <ControlledTextField
                    control={control}
                    label="زمان یادآوری"
                    name="preferred_check_in_time"
                    normalizeDigits
                    placeholder="۲۱:۰۰"
                  />
                )}
              </>
            ),
          },
        ]}
      />
    </StageFrame>
  );
}

/** One message a press. */
function preferenceErrors(values: NutritionPreferencesFormValues, hasBasics: boolean): FieldMessages {
  // Both limits are included: with 2 and 6, the counts 2 and 6 pass while 1 and 7 fail.
  // `Number.isInteger` refuses fractions such as 3.5, and also NaN, so text that gives no number
  // fails without a check of its own.
  const isCount = (text: string, min: number, max: number) => {
    const count = numericValue(text);
    return Number.isInteger(count) && count >= min && count <= max;
  };
  // The order of the checks is the order in which the member meets the messages. With 7 meals and
  // 5 snacks, the first press reports the meals, and the snacks are reported only once the meals
  // are corrected.
  if (!isCount(values.meals_per_day, 2, 6)) return { meals_per_day: 'تعداد وعده اصلی باید بین ۲ تا ۶ باشد.' };
  if (!isCount(values.snacks_per_day, 0, 3)) return { snacks_per_day: 'تعداد میان‌وعده باید بین ۰ تا ۳ باشد.' };
  // The basics have no field in this form, so their message borrows the first one. It comes after
  // the counts and therefore appears only when both are valid.
  if (!hasBasics) return { meals_per_day: 'ابتدا اطلاعات پایه تغذیه را کامل کن.' };
  // With the reminder off, this is `false` and the time isn't looked at, so an invalid time left
  // in the hidden field can't block the submission. With it on, a truthy result is the message to
  // show.
  const timeError = values.daily_check_in_enabled && checkInTimeError(values.preferred_check_in_time);
  return timeError ? { preferred_check_in_time: timeError } : {};
}
