/*
 * Lists the plan versions other than the current one and lets the member open or delete them. The
 * rows come from the shared `shown` state: a press on a row reports its id through `onSelect`, and
 * the parent feeds the new selection back as `selectedId`. Deleting takes two steps, because the
 * row only stores the plan in `asked`, which opens the dialog, and the dialog's confirmation runs
 * the deletion.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { AppIcon, Button, Card, Dialog, SectionHeader } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { QueryState } from '@/shell/queries/QueryState';
import { announcedCurrent } from '@/design/accessibility/announcedCurrent';
import { workoutMoment } from '../timeline/workoutDate';
import { useDeletePlan } from './useDeletePlan';
import { type ShownPlan } from './useShownPlan';
import { type WorkoutPlan } from './workoutPlanRecords';

type WorkoutHistoryProps = {
  shown: ShownPlan;
  /** Null selects the current plan. */
  onSelect: (planId: string | null) => void;
};

/** The earlier versions of the plan, to view and to delete. */
export function WorkoutHistory({ shown, onSelect }: WorkoutHistoryProps) {
  const { active, history, currentId, historical, selectedId } = shown;
  // Holds the plan to delete and doubles as the dialog's visibility: null means closed. The dialog
  // stays open, with any error message, until `onClose` or the deletion callback clears it.
  const [asked, setAsked] = useState<WorkoutPlan | null>(null);
  const deletion = useDeletePlan((plan) => {
    // The deleted version may be the one on display. Going back to the current plan first keeps
    // the page from pointing at a plan that no longer exists.
    if (plan.id === selectedId) onSelect(null);
    setAsked(null);
  });
  // Pending versions are left out, and so is the current plan. With a pending `b`, a current `a`
  // and a superseded `old`, just `old` remains. Until the history has loaded the list is empty.
  const plans = (history.data ?? []).filter(({ id, status }) => status !== 'pending_review' && id !== currentId);

  // Without an active plan, `PlanState` already shows the history's loading or error state.
  if (active.data === null && !history.data) return null;
  // A loaded history without rows renders nothing, unless a version is selected. In that case the
  // header must stay, since it carries the button that leads back to the current plan.
  if (history.data && plans.length === 0 && selectedId === null) return null;

  return (
    <View style={styles.history}>
      {(plans.length > 0 || selectedId !== null) && (
        <SectionHeader
          small
          title="تاریخچهٔ برنامه‌ها"
          trailing={
            (historical || selectedId !== null) && (
              <Button quiet label="بازگشت به برنامه فعلی" onPress={() => onSelect(null)} variant="ghost" />
            )
          }
        />
      )}
      <QueryState
        notRefreshedMessage={plans.length > 0 ? 'فهرست تاریخچه تازه‌سازی نشده است.' : undefined}
        offlineMessage="تاریخچهٔ برنامه در حالت آفلاین در دسترس نیست."
        placeholder={120}
        query={history}
      />
      {plans.map((plan) => (
        <HistoryRow
          key={plan.id}
          isSelected={plan.id === selectedId}
          onDelete={() => {
            // Clears the previous outcome before the dialog opens. Otherwise the error of a failed
            // deletion would appear under the question about another version.
            deletion.reset();
            setAsked(plan);
          }}
          onSelect={() => onSelect(plan.id)}
          plan={plan}
        />
      ))}
      <Dialog
        destructive
        busy={deletion.isBusy}
        confirmLabel="حذف"
        error={
          deletion.outcome?.isDone === false
            ? mobileRequestErrorMessage(deletion.outcome.error, 'حذف نسخه قدیمی برنامه انجام نشد؛ دوباره تلاش کن.')
            : null
        }
        message="این نسخه از تاریخچه برنامه‌های تمرینی شما حذف شود؟"
        onClose={() => setAsked(null)}
        onConfirm={() => asked && deletion.run(asked)}
        title="حذف نسخه قدیمی"
        visible={asked !== null}
      />
    </View>
  );
}

/**
 * The coach's decision is tested before the status, so a superseded plan that was approved is
 * still titled as approved. The last title is the fallback for any other status without such a
 * decision.
 */
function versionTitle({ coach_review, status }: WorkoutPlan): string {
  if (coach_review?.state === 'coach_approved') return 'نسخهٔ تأییدشده توسط مربی';
  if (coach_review?.state === 'coach_rejected') return 'نسخهٔ برگشت‌داده‌شده برای اصلاح';
  if (status === 'failed') return 'نسخهٔ ناموفق';
  return status === 'active' ? 'نسخهٔ فعال' : 'نسخهٔ اولیه';
}

type HistoryRowProps = { plan: WorkoutPlan; isSelected: boolean; onSelect: () => void; onDelete: () => void };

/**
 * The delete button is a sibling of the card, not its child, so each has its own press area and
 * accessibility label.
 */
function HistoryRow({ plan, isSelected, onSelect, onDelete }: HistoryRowProps) {
  // An active version gets no delete button; it has to be superseded or failed first.
  const canDelete = plan.status === 'superseded' || plan.status === 'failed';
  const title = versionTitle(plan);
  // Can be false, null, undefined or an empty note. The ternary below turns them all into null,
  // because React Native does not accept a bare string outside `Text`.
  const refusal = plan.coach_review?.state === 'coach_rejected' && plan.coach_review.coach_note;
  return (
    <View style={styles.row}>
      <Card
        accessibilityLabel={title}
        {...announcedCurrent(isSelected)}
        onPress={onSelect}
        style={styles.version}
        variant={isSelected ? 'raised' : 'interactive'}
      >
        <View style={styles.texts}>
          <Text style={textStyles.name}>{title}</Text>
          <Text style={textStyles.label}>{workoutMoment(plan.created_at)}</Text>
          {refusal ? <Text style={textStyles.text}>{withDirectionMark(refusal)}</Text> : null}
        </View>
        <Text style={textStyles.label}>{plan.is_active ? 'فعال' : 'آرشیو'}</Text>
      </Card>
      {canDelete && (
        <Pressable
          accessibilityLabel="حذف نسخه قدیمی برنامه"
          accessibilityRole="button"
          onPress={onDelete}
          style={({ pressed }) => [styles.delete, pressed && styles.pressed]}
        >
          <AppIcon color={korvantaTokens.colors.muted} name="delete" />
        </Pressable>
      )}
    </View>
  );
}

const { layout, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  history: { gap: spacing[3] },
  row: { ...RTL_ROW, alignItems: 'center', gap: spacing[2] },
  version: { ...RTL_ROW, alignItems: 'center', flex: 1, gap: spacing[3] },
  texts: { flex: 1 },
  delete: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
  },
  pressed: { opacity: 0.6 },
});
