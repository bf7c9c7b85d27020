/*
 * Collects the budget and diet answers in one form spread over two questions. `submit` validates
 * the form as a whole, converts it and adds the chosen foods before it calls `onSubmit`. The food
 * search options go to both questions.
 */
import { problemsOf } from '@/core/profile/answer';
import { basicsAnswers, nutritionGroups } from '@/core/profile/nutritionAnswers';
import { type NutritionBasicsInput } from '@/core/profile/profileRecords';
import { type NutritionBasicsFormValues, nutritionBasicsFromForm } from '../../answers/nutritionForms';
import { type SearchCatalogueOptions } from '../../catalogue/useCatalogueSearch';
import { setProfileErrors } from '../../questions/fieldMessages';
import { GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';
import { questionOf } from '../../questions/questionOf';
import { StageFrame } from '../../questions/StageFrame';
import { useQuestionForm } from '../../questions/useQuestionForm';
import { type StageProps } from './StageProps';

type NutritionBasicsStageProps = StageProps<NutritionBasicsFormValues, NutritionBasicsInput> & {
  searchOptions: SearchCatalogueOptions;
};

export function NutritionBasicsStage({ initialValues, onSubmit, searchOptions, ...flow }: NutritionBasicsStageProps) {
  const { control, getValues, setError } = useQuestionForm(initialValues, flow.refused);

  function submit() {
    // Checks against `basicsAnswers` regardless of which question is showing, so an error can
    // belong to the other one. An empty object means that the answers can go out.
    const errors = problemsOf(basicsAnswers, getValues());
    if (Object.keys(errors).length === 0) {
      const { allergies, intolerances } = getValues();
      // Includes the names of the foods, which the form shows when the member returns to this stage.
      const chosen = { allergy_catalogue_items: allergies, intolerance_catalogue_items: intolerances };
      // `chosen` is spread last, so its two lists win if the converted input has the same keys.
      onSubmit({ ...nutritionBasicsFromForm(getValues()), ...chosen });
    }
    // Reached in both cases: with errors they are put on the form, and after `onSubmit` the object
    // is empty.
    return setProfileErrors(setError, errors);
  }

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
        questions={[nutritionGroups.budget, nutritionGroups.diet].map((answers) =>
          questionOf({ answers, control, searchOptions }),
        )}
      />
    </StageFrame>
  );
}
