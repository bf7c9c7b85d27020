/*
 * Sums up which groups of answers exist before the member confirms. It shows whether a group is
 * there, not what was answered, and leaves the completion to `onComplete`.
 */
import { Card, LabelValueRow } from '@/design';
import { type NutritionSafetyRecord } from '@/core/profile/nutritionIntakeRecords';
import { type ProductMode } from '@/core/profile/profileRecords';
import { type OnboardingState } from '../../course/onboardingState';
import { productModeLabel } from '../../answers/profileForm';
import { ActionBar } from '../../questions/ActionBar';
import { StageFrame } from '../../questions/StageFrame';

type ReviewStageProps = {
  busy: boolean;
  /** The service may return it without the medical answers. */
  decision: NutritionSafetyRecord | null;
  mode: ProductMode | null;
  onComplete: () => void;
  state: OnboardingState;
};

export function ReviewStage({ busy, decision, mode, onComplete, state }: ReviewStageProps) {
  const { shared, safety, training, nutrition } = state;
  // The mode decides which rows remain: `training` keeps the first and third, `nutrition` drops
  // the third, and `both` keeps all four, as does a null mode. `decision` stands in when the state
  // has no `safety` answers, so a record that the service returned without them still counts as
  // registered.
  const rows = [
    { label: 'اطلاعات پایه', answers: shared, isAsked: true },
    { label: 'ایمنی تغذیه', answers: safety ?? decision, isAsked: mode !== 'training' },
    { label: 'برنامه تمرین', answers: training, isAsked: mode !== 'nutrition' },
    { label: 'ترجیحات تغذیه', answers: nutrition, isAsked: mode !== 'training' },
  ];
  return (
    <StageFrame
      description="پاسخ‌ها ثبت شده‌اند. بعد از تأیید، کروانتا مسیرت را بر اساس اطلاعات بک‌اند ادامه می‌دهد."
      eyebrow="یک نگاه آخر"
      title="آماده‌ای شروع کنیم؟"
    >
      <Card variant="raised">
        <LabelValueRow label="مسیر انتخابی" value={productModeLabel(mode)} />
        {rows
          .filter(({ isAsked }) => isAsked)
          .map(({ label, answers }) => (
            <LabelValueRow divided key={label} label={label} value={answers ? 'ثبت شده' : 'کامل نشده'} />
          ))}
      </Card>
      <ActionBar busy={busy} nextLabel="تأیید و شروع" onNext={onComplete} />
    </StageFrame>
  );
}
