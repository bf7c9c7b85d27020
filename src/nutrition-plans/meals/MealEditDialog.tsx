/*
 * Shows the last step of a meal edit. It has no state of its own: `planned` in the shared `edit`
 * opens it, and its buttons call `edit.confirm` and `edit.cancel`.
 */
import { Dialog, Notice } from '@/design';
import { formatNutritionPlanMoney } from '../plans/planMoney';
import { planFailure } from '../plans/PlanFailure';
import { type MealEditing, type PendingMealEdit } from './useMealEdit';

/** Asks the member to confirm an edit, and shows how much it changes the cost. */
export function MealEditDialog({ edit }: { edit: MealEditing }) {
  const { planned, isConfirming, outcomes } = edit;
  if (!planned) return null;
  return (
    <Dialog
      busy={isConfirming}
      confirmLabel="تأیید تغییر"
      destructive={planned.edit.kind === 'remove'}
      error={planFailure(outcomes)?.message}
      message={questionOf(planned)}
      onClose={edit.cancel}
      onConfirm={edit.confirm}
      title="تأیید تغییر برنامه"
      visible
    >
      {planned.preview.requires_physician_review && (
        <Notice compact message="این تغییر نیازمند بررسی دوباره پزشک است." variant="warning" />
      )}
    </Dialog>
  );
}

function questionOf({ edit: { kind }, preview }: PendingMealEdit): string {
  // A food swap quotes `cost_delta_irr`, the other kinds the weekly figure. The sign is dropped,
  // so -50000 and 50000 read the same, and a missing delta reads as zero.
  const delta = kind === 'food' ? preview.cost_delta_irr : preview.weekly_cost_delta_irr;
  const amount = formatNutritionPlanMoney(Math.abs(delta ?? 0));
  return kind === 'remove'
    ? `حذف این وعده حدود ${amount} تغییر هزینه دارد. این عملیات قابل بازگشت خودکار نیست.`
    : `این تغییر حدود ${amount} در هزینه اثر می‌گذارد. قبل از ثبت، خلاصه تغییر را بررسی کن.`;
}
