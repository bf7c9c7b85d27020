/*
 * Asks the nutrition safety questions in three groups within one guided flow. The form made from
 * initialValues holds every answer while the controls edit it, and submitting reads the whole
 * form, converts it with safetyInputFromForm and hands the result to the caller's onSubmit.
 * Nothing is checked here before the answers are handed over. The blocked state changes only the
 * notice and the button label, so a blocked member can still edit the answers and submit them
 * again.
 */
import { Notice } from '@/design';
import { type SafetyFormValues, safetyInputFromForm } from '../nutritionIntake/nutritionForms';
import { type NutritionSafetyInput, safetyFlags } from '../nutritionIntake/nutritionIntakeRecords';
import { safetyFlagLabels } from '../nutritionIntake/safetyFlagLabels';
import { ControlledMultiChoice, ControlledTextField, ToggleField } from '../questions/controlledFields';
import { GuidedQuestionFlow } from '../questions/GuidedQuestionFlow';
import { StageFrame } from '../questions/StageFrame';
import { useQuestionForm } from '../questions/useQuestionForm';
import { conditionOptions } from './answerOptions';
import { type StageProps } from './StageProps';

// What once was, and what is now.
const historyFlags = safetyFlags.slice(0, 5);
/**
 * The split goes by position: indexes 0 to 4 of safetyFlags fill the second group of questions,
 * index 5 onwards the third. Reordering the list, or inserting a flag before index 5, moves a
 * toggle into the other group with no type error. A flag appended at the end shows up in the third
 * group.
 */
const presentFlags = safetyFlags.slice(5);

type SafetyStageProps = StageProps<SafetyFormValues, NutritionSafetyInput> & {
  /** The service doesn't let the member go on with the last answers. */
  blocked: boolean;
};

/**
 * The rest props, busy and onBack, go to GuidedQuestionFlow untouched.
 */
export function SafetyStage({ blocked, initialValues, onSubmit, ...flow }: SafetyStageProps) {
  const { control, getValues } = useQuestionForm(initialValues);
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
      <GuidedQuestionFlow
        {...flow}
        nextLabel={blocked ? 'ارزیابی دوباره' : 'ادامه'}
        onSubmit={() => {
          // getValues reads the form at the moment of submitting, so this component needs no
          // subscription to the answers.
          onSubmit(safetyInputFromForm(getValues()));
          // This stage rejects no field, so the result handed back to the flow is empty.
          return {};
        }}
        questions={[
          {
            fields: ['conditions', 'medications'],
            content: (
              <>
                <ControlledMultiChoice
                  control={control}
                  heldAs="commaJoinedText"
                  label="شرایط پزشکی"
                  name="conditions"
                  options={conditionOptions}
                />
                <ControlledTextField
                  control={control}
                  hint="نام داروها را با ویرگول جدا کن."
                  label="داروهای مصرفی"
                  name="medications"
                />
              </>
            ),
          },
          {
            fields: [],
            content: (
              <>
                {historyFlags.map((flag) => (
                  <ToggleField control={control} key={flag} label={safetyFlagLabels[flag]} name={flag} />
                ))}
              </>
            ),
          },
          {
            fields: ['physician_dietary_restrictions', 'other_relevant_condition'],
            content: (
              <>
                {presentFlags.map((flag) => (
                  <ToggleField control={control} key={flag} label={safetyFlagLabels[flag]} name={flag} />
                ))}
                <ControlledTextField
                  control={control}
                  label="محدودیت غذایی پزشک (اختیاری)"
                  multiline
                  name="physician_dietary_restrictions"
                />
                <ControlledTextField
                  control={control}
                  label="توضیح مهم دیگر (اختیاری)"
                  multiline
                  name="other_relevant_condition"
                />
              </>
            ),
          },
        ]}
      />
    </StageFrame>
  );
}
