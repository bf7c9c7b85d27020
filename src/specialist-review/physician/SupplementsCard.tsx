/*
 * Lists the supplement orders from the desk's query and puts beneath them either the order form
 * or, in a read-only case, the words that were never sent. Choosing to edit an order hands it to
 * the desk and then focuses the form through a ref shared with it. Each order offers the status
 * changes that its present status allows, and these go straight to the desk. Whether the list is
 * up to date decides if orders may be edited and if an empty list may be called empty.
 */
import { useRef } from 'react';
import { StyleSheet, Text, type TextInput, View } from 'react-native';
import { Button, Card, Notice, SectionHeader, StateLabel } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { type SupplementOrder } from '@/nutrition-tracking/clinical/clinicalRecords';
import { supplementStatusLabel } from '@/nutrition-tracking/clinical/clinicalStatus';
import { LongWaitNotice } from '@/shell/queries/LongWaitNotice';
import { QueryState } from '@/shell/queries/QueryState';
import { DeskOutcome } from '../desk/DeskOutcome';
import { useTyped } from '../desk/typedWork';
import { UnsentWords } from '../desk/UnsentWords';
import { type SupplementTransition } from './clinicalWrites';
import { SupplementOrderForm } from './SupplementOrderForm';
import { type PhysicianDesk } from './usePhysicianDesk';

/**
 * `status` is what the order changes to, not the status it has now.
 */
type Step = { label: string; status: SupplementTransition };

/** The two transitions from each status: to the next one, or to an early end. */
const steps = new Map<string, { next: Step; end: Step }>([
  ['prescribed', { next: { label: 'فعال‌سازی', status: 'active' }, end: { label: 'لغو', status: 'cancelled' } }],
  ['active', { next: { label: 'تکمیل', status: 'completed' }, end: { label: 'قطع', status: 'discontinued' } }],
]);

/**
 * Statuses that are not listed here, such as `completed` or `cancelled`, are shown as `idle` by
 * `OrderItem`.
 */
const states = new Map<string, 'now' | 'done'>([
  ['prescribed', 'now'],
  ['active', 'done'],
]);

/** Whether the list may be stale. Editing a stale order could restore an old dose. */
const isOutdated = ({ fetchStatus, isError }: PhysicianDesk['supplementOrders']) => fetchStatus !== 'idle' || isError;

/** The member's supplement orders, and the form to prescribe or edit one. */
export function SupplementsCard({ desk }: { desk: PhysicianDesk }) {
  const { supplementOrders, isOffline, isReadOnly, editSupplementOrder } = desk;
  // Stays null while the read-only view replaces the form, hence the optional call when focusing.
  const firstField = useRef<TextInput>(null);

  function edit(order: SupplementOrder) {
    editSupplementOrder(order);
    // Moves to the form, which is below all orders.
    firstField.current?.focus();
  }

  return (
    <>
      <Card style={styles.card}>
        <SectionHeader small title="دستورهای مکمل" />
        <QueryState
          canRefresh
          audience="physician"
          notRefreshedMessage="دستورهای مکمل تازه‌سازی نشده‌اند."
          offlineMessage="دستورهای مکمل در حالت آفلاین در دسترس نیستند."
          placeholder={260}
          query={supplementOrders}
        >
          {(orders) => (
            <>
              {orders.length === 0 && !isOffline && !isOutdated(supplementOrders) && (
                <Text style={textStyles.mutedText}>دستوری ثبت نشده است.</Text>
              )}
              {orders.map((order, index) => (
                <OrderItem key={order.id} desk={desk} divided={index > 0} onEdit={() => edit(order)} order={order} />
              ))}
            </>
          )}
        </QueryState>
        {supplementOrders.isRefetching && <LongWaitNotice onRetry={() => void supplementOrders.refetch()} />}
      </Card>
      {isReadOnly ? <UnsentOrder {...desk} /> : <SupplementOrderForm desk={desk} firstField={firstField} />}
    </>
  );
}

/**
 * Takes the place of the form when the case is read-only, so that typed instructions and
 * rationales can still be seen. The desk is spread into its props, so the props are the desk
 * itself.
 */
function UnsentOrder(desk: PhysicianDesk) {
  // Without loaded orders nothing can be recognised as sent, so all typed words are kept.
  const orders = desk.supplementOrders.data ?? [];
  // Collects the texts of both drafts, trims them and drops the empty ones and those that already
  // stand in an order. With the drafts holding "with food" and "tired", and an order whose
  // instructions are "with food", only "tired" is left. The comparison is exact and looks at both
  // text fields of an order.
  const words = useTyped(desk, ({ supplement, changedOrder }) =>
    [supplement, changedOrder?.supplement]
      .flatMap((draft) => [draft?.instructions.trim(), draft?.rationale.trim()])
      .filter((text) => text && !orders.some((order) => [order.instructions, order.rationale].includes(text)))
      .join('\n'),
  );
  return <UnsentWords words={words} />;
}

/**
 * `divided` is false for the first order, so the line is drawn between orders and not above the
 * list.
 */
type OrderItemProps = { desk: PhysicianDesk; order: SupplementOrder; divided: boolean; onEdit: () => void };

/**
 * Shows one order with its dose, texts, safety notice and buttons. The outcome of a status change
 * appears below the order it belongs to, because the notice is looked up by the order's id.
 */
function OrderItem({ desk, order, divided, onEdit }: OrderItemProps) {
  const { supplementOrders, isReadOnly, isBusy, isWorking, notice, transitionSupplementOrder } = desk;
  const { id, name, status, dose_amount, dose_unit, frequency, instructions, rationale } = order;
  // Undefined in a read-only case and for a status without further steps. That hides all the
  // buttons, including the one for editing, so a completed order can no longer be changed here.
  const possible = isReadOnly ? undefined : steps.get(status);
  // Both step buttons share this one guarded function. After a step the next button can appear
  // under the same finger, and a double tap must not trigger that one too.
  const transition = useSinglePress(status, transitionSupplementOrder);
  // Builds the button for one step. The key given to `isWorking` joins the target status and the
  // order id, as in `active 7`, so only the pressed button of that order shows loading, while
  // `isBusy` disables both.
  const stepButton = ({ label, status: next }: Step, variant: 'secondary' | 'danger') => (
    <Button
      quiet
      disabled={isBusy}
      label={label}
      loading={isWorking(`${next} ${id}`)}
      onPress={() => transition(order, next)}
      variant={variant}
    />
  );
  return (
    <View style={[styles.order, divided && styles.divided]}>
      <View style={styles.heading}>
        <View style={styles.name}>
          <Text accessibilityRole="header" aria-level={3} style={textStyles.name}>
            {withDirectionMark(name)}
          </Text>
          <StateLabel small label={supplementStatusLabel(status)} state={states.get(status) ?? 'idle'} />
        </View>
        <Text style={textStyles.text}>
          {dottedFacts([figureText(dose_amount ?? '—', { unit: dose_unit ?? 'واحد' }), frequency ?? 'دفعات ثبت نشده'])}
        </Text>
      </View>
      {(instructions || rationale) && (
        <View>
          {instructions && <Text style={textStyles.text}>{withDirectionMark(instructions)}</Text>}
          {rationale && <Text style={textStyles.mutedText}>{withDirectionMark(`دلیل بالینی: ${rationale}`)}</Text>}
        </View>
      )}
      {(order.combined_exposure_safety?.hard_blocks?.length ?? 0) > 0 && (
        <Notice
          compact
          message="برای این دستور، مانع ایمنی ثبت شده است؛ قبل از هر تصمیم جزئیات پزشکی را بررسی کن."
          variant="danger"
        />
      )}
      {possible && (
        <View style={styles.buttons}>
          <Button
            quiet
            disabled={isBusy || isOutdated(supplementOrders)}
            label="ویرایش"
            onPress={onEdit}
            variant="ghost"
          />
          {stepButton(possible.next, 'secondary')}
          {stepButton(possible.end, 'danger')}
        </View>
      )}
      <DeskOutcome notice={notice} noticeId={id} />
    </View>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  order: { gap: spacing[3] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[4] },
  heading: { ...RTL_ROW, columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between' },
  name: { alignItems: 'flex-start', flexShrink: 1 },
  buttons: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
});
