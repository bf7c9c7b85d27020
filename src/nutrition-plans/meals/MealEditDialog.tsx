import { Dialog, Notice } from '@/design';
import { formatNutritionPlanMoney } from '../plans/nutritionPlanRules';
import { type MealActions, type PendingMealEdit } from './useMealActions';

/** Asks once more, with what the edit costs, before the plan changes. */
export function MealEditDialog({ actions }: { actions: MealActions }) {
  const { edit, busyAction, message } = actions;
  if (edit.step !== 'confirming') return null;
  const pending = edit.edit;
  return (
    <Dialog
      busy={busyAction === 'confirm'}
      confirmLabel="تأیید تغییر"
      destructive={pending.kind === 'remove'}
      error={message}
      message={questionOf(pending)}
      onClose={actions.giveUp}
      onConfirm={actions.confirm}
      title="تأیید تغییر برنامه"
      visible
    >
      {pending.preview.requires_physician_review && (
        <Notice compact message="این تغییر نیازمند بررسی دوباره پزشک است." variant="warning" />
      )}
    </Dialog>
  );
}

function questionOf({ kind, preview }: PendingMealEdit): string {
  const delta = kind === 'food' ? preview.cost_delta_irr : preview.weekly_cost_delta_irr;
  const amount = formatNutritionPlanMoney(Math.abs(delta ?? 0));
  return kind === 'remove'
    ? `حذف این وعده حدود ${amount} تغییر هزینه دارد. این عملیات قابل بازگشت خودکار نیست.`
    : `این تغییر حدود ${amount} در هزینه اثر می‌گذارد. قبل از ثبت، خلاصه تغییر را بررسی کن.`;
}
