/*
 * Asks for the medical answers over three questions and passes them on once they validate. The
 * parent reports two independent conditions, `blocked` and `hasUnknownAnswers`, and each adds its
 * own notice, so both can show together. Neither hides the questions: a blocked member can still
 * change the answers and submit them again.
 */
import { problemsOf } from '@/core/profile/answer';
import { nutritionGroups, safetyAnswers } from '@/core/profile/nutritionAnswers';
import { type NutritionSafetyInput } from '@/core/profile/nutritionIntakeRecords';
import { Notice } from '@/design';
import { type SafetyFormValues, safetyInputFromForm } from '../../answers/nutritionForms';
import { setProfileErrors } from '../../questions/fieldMessages';
import { GuidedQuestionFlow } from '../../questions/GuidedQuestionFlow';
import { questionOf } from '../../questions/questionOf';
import { StageFrame } from '../../questions/StageFrame';
import { useQuestionForm } from '../../questions/useQuestionForm';
import { type StageProps } from './StageProps';

/**
 * `remarks` gets no question of its own; it is merged into the last one, after `presentFlags`.
 */
const { medical, historyFlags, presentFlags, remarks } = nutritionGroups;

type SafetyStageProps = StageProps<SafetyFormValues, NutritionSafetyInput> & {
  /** Whether the service stops the onboarding because of the member's stored medical answers. */
  blocked: boolean;
  /** Whether the service has medical answers that it doesn't return. */
  hasUnknownAnswers: boolean;
};

export function SafetyStage({ blocked, hasUnknownAnswers, initialValues, onSubmit, ...flow }: SafetyStageProps) {
  const { control, getValues, setError } = useQuestionForm(initialValues, flow.refused);

  function submit() {
    // Covers all of `safetyAnswers`, whichever question is showing. A blocked member goes through
    // the same check as anyone else.
    const errors = problemsOf(safetyAnswers, getValues());
    if (Object.keys(errors).length === 0) onSubmit(safetyInputFromForm(getValues()));
    return setProfileErrors(setError, errors);
  }

  // `blocked` also changes the label of the final button from continuing to assessing again, while
  // `submit` behind it stays the same.
  return (
    <StageFrame
      description="پاسخ‌های ایمنی مسیر تغذیه را مشخص می‌کنند؛ اطلاعات حساس فقط برای تصمیم‌گیری ایمن استفاده می‌شود."
      eyebrow="بررسی ایمنی"
      progress="۱ از ۴"
      title="قبل از تغذیه، ایمنی مهم‌تر است"
    >
      {blocked && (
        <Notice
          message="برای حفظ ایمنی، ادامه این مسیر به بررسی پزشک کروانتا نیاز دارد. پاسخ‌های مجاز ذخیره شده‌اند."
          variant="warning"
        />
      )}
      {hasUnknownAnswers && (
        <Notice message="پاسخ‌های پزشکی قبلی‌ات ثبت شده‌اند، ولی اینجا دیده نمی‌شوند. اگر چیزی عوض شده، همه را از نو وارد کن؛ اگر دیگر موردی نداری، همین را در «توضیح مهم دیگر» بنویس." />
      )}
      <GuidedQuestionFlow
        {...flow}
        nextLabel={blocked ? 'ارزیابی دوباره' : 'ادامه'}
        onSubmit={submit}
        questions={[medical, historyFlags, { ...presentFlags, ...remarks }].map((answers) =>
          questionOf({ answers, control }),
        )}
      />
    </StageFrame>
  );
}
