/*
 * Collects the meal, taste and check-in answers over three questions and sends them as one record
 * with the answers of the previous stage. The form holds only the preferences; `basics` comes in
 * as a prop and is merged during `submit`.
 */
import { nutritionGroups } from '@/core/profile/nutritionAnswers';
import { type NutritionBasicsInput, type NutritionProfileInput } from '@/core/profile/profileRecords';
import {
  nutritionBasicsFormValuesForState,
  nutritionInputFromForms,
  type NutritionPreferencesFormValues,
  preferenceErrors,
} from '../../answers/nutritionForms';
import { type SearchCatalogueOptions } from '../../catalogue/useCatalogueSearch';
import { setProfileErrors } from '../../questions/fieldMessages';
import { GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';
import { questionOf } from '../../questions/questionOf';
import { StageFrame } from '../../questions/StageFrame';
import { useQuestionForm } from '../../questions/useQuestionForm';
import { type StageProps } from './StageProps';

const { meals, tastes, checkIn } = nutritionGroups;

type NutritionPreferencesStageProps = StageProps<NutritionPreferencesFormValues, NutritionProfileInput> & {
  /** The answers of the previous stage, which are sent together with these. */
  basics: NutritionBasicsInput | null;
  searchOptions: SearchCatalogueOptions;
};

export function NutritionPreferencesStage({
  basics,
  initialValues,
  onSubmit,
  searchOptions,
  ...flow
}: NutritionPreferencesStageProps) {
  const { control, getValues, setError } = useQuestionForm(initialValues, flow.refused);

  function submit() {
    // This form has no field for missing `basics`, so `meals_per_day` carries that error. If
    // `preferenceErrors` reports the same field, its message replaces this one, but the key keeps
    // its first place. With `basics` null and a second error on another field, the slice below
    // therefore keeps `meals_per_day`.
    const errors = {
      ...(!basics && { meals_per_day: 'ابتدا اطلاعات پایه تغذیه را کامل کن.' }),
      ...preferenceErrors(getValues()),
    };
    // `basics` is tested again because TypeScript can't tell from an empty `errors` that it isn't
    // null.
    if (basics && Object.keys(errors).length === 0) {
      const { favourite_foods, disliked_foods } = getValues();
      // Includes the names of the foods, which the form shows when the member returns to this stage.
      const chosen = { favourite_catalogue_items: favourite_foods, disliked_catalogue_items: disliked_foods };
      // `nutritionInputFromForms` takes two sets of form values, so the stored basics are first
      // turned back into theirs. `chosen` comes last and wins over equal keys.
      onSubmit({ ...nutritionInputFromForms(nutritionBasicsFormValuesForState(basics), getValues()), ...chosen });
    }
    // Shows one error at a time.
    return setProfileErrors(setError, Object.fromEntries(Object.entries(errors).slice(0, 1)));
  }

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
        questions={[meals, tastes, checkIn].map((answers) => questionOf({ answers, control, searchOptions }))}
      />
    </StageFrame>
  );
}
