import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { writeOnce } from '@/core/errors/lostAnswers';
import {
  Button,
  Card,
  DisclosureCard,
  EmptyState,
  FilterPills,
  LabelValueRow,
  Notice,
  SectionHeader,
  StateLabel,
} from '@/design';
import { LTR_TEXT, RTL_ROW } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { formatNutritionNumber } from '@/nutrition-plans/targets/nutritionTargetRules';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
import { useOneAtATime } from '../useOneAtATime';
import { clinicalErrorMessage } from './clinicalErrorMessage';
import { useSupplementOrders } from './clinicalQueries';
import { type SupplementOrder } from './clinicalRecords';
import { supplementSafetyPresentation, supplementStatusLabel } from './clinicalStatus';

const filters = [
  { value: 'all', label: 'همه' },
  { value: 'prescribed', label: 'تجویزشده' },
  { value: 'active', label: 'فعال' },
  { value: 'completed', label: 'تمام‌شده' },
  { value: 'discontinued', label: 'متوقف‌شده' },
] as const;

type StatusFilter = (typeof filters)[number]['value'];

const states = new Map([
  ['prescribed', 'attention'],
  ['active', 'now'],
  ['completed', 'done'],
] as const);

/** What the physician has prescribed, each to be confirmed once it was read. */
export function SupplementOrdersCard() {
  const orders = useSupplementOrders();
  const [filter, setFilter] = useState<StatusFilter>('all');
  const { error, acknowledgedId, acknowledge } = useAcknowledgement();
  const shown = orders.data?.filter(({ status }) => filter === 'all' || status === filter) ?? [];
  return (
    <Card style={styles.card}>
      <SectionHeader
        small
        title="مکمل‌های من"
        trailing={orders.data && <Text style={textStyles.mutedText}>{figureText(shown.length, { unit: 'مورد' })}</Text>}
      />
      <FilterPills
        accessibilityLabel="فیلتر وضعیت مکمل"
        onChange={setFilter}
        options={filters}
        selectedValue={filter}
      />
      <QueryState
        context="nutrition"
        notRefreshedMessage="آخرین دستورهای ذخیره‌شده نمایش داده می‌شوند."
        offlineMessage="برای مشاهده دستورهای مکمل به اینترنت وصل شو."
        placeholder={300}
        query={orders}
      >
        {(all) => (
          <View>
            {error && <Notice compact message={error} variant="danger" />}
            {shown.length === 0 && <NoOrders hasOthers={all.length > 0} />}
            {shown.map((order, index) => (
              <OrderItem
                key={order.id}
                isBeingAcknowledged={order.id === acknowledgedId}
                isFirst={index === 0}
                onAcknowledge={() => acknowledge(order)}
                order={order}
              />
            ))}
          </View>
        )}
      </QueryState>
    </Card>
  );
}

function useAcknowledgement() {
  const api = useNutritionTrackingApi();
  const queryClient = useQueryClient();
  const { running, run } = useOneAtATime();
  const [error, setError] = useState<string | null>(null);

  const acknowledge = (order: SupplementOrder) =>
    run(async () => {
      const { blocked, message } = supplementSafetyPresentation(order.combined_exposure_safety);
      if (blocked) return setError(message);
      setError(null);
      try {
        await writeOnce(
          () => api.acknowledgeSupplementOrder(order.id, { adherence_note: null }),
          api.getSupplementOrders,
          (orders) => orders.some(({ id, acknowledged_at }) => id === order.id && acknowledged_at !== null),
        );
        await queryClient.invalidateQueries({ queryKey: nutritionKeys.supplementOrders() });
      } catch (failure) {
        setError(clinicalErrorMessage(failure, 'تأیید دستور مکمل انجام نشد.'));
      }
    }, order.id);

  return { error, acknowledgedId: running, acknowledge };
}

function NoOrders({ hasOthers }: { hasOthers: boolean }) {
  return hasOthers ? (
    <EmptyState title="موردی با این وضعیت نیست">فیلتر دیگری را برای مشاهده دستورهای ثبت‌شده انتخاب کن.</EmptyState>
  ) : (
    <EmptyState title="دستور مکملی ثبت نشده است">
      دستورهای عضو فقط از مسیر بررسی و ثبت مسئول سلامت نمایش داده می‌شوند.
    </EmptyState>
  );
}

type OrderItemProps = {
  order: SupplementOrder;
  isFirst: boolean;
  isBeingAcknowledged: boolean;
  onAcknowledge: () => void;
};

function OrderItem({ order, isFirst, isBeingAcknowledged, onAcknowledge }: OrderItemProps) {
  const { status, duration_days: days, instructions, rationale, acknowledged_at: acknowledgedAt } = order;
  const safety = supplementSafetyPresentation(order.combined_exposure_safety);
  return (
    <View style={[styles.order, !isFirst && styles.divided]}>
      <View>
        <View style={styles.heading}>
          <Text accessibilityRole="header" aria-level={3} style={[textStyles.name, styles.name]}>
            {order.name}
          </Text>
          <StateLabel label={supplementStatusLabel(status)} small state={states.get(status as 'active') ?? 'idle'} />
        </View>
        <Text style={textStyles.text}>{doseText(order)}</Text>
      </View>
      {days !== null && <Text style={textStyles.mutedText}>مدت: {figureText(days, { unit: 'روز' })}</Text>}
      {instructions ? <Text style={textStyles.mutedText}>دستور مصرف: {instructions}</Text> : null}
      {rationale ? <Text style={textStyles.mutedText}>علت ثبت: {rationale}</Text> : null}
      <Notice compact message={safety.message} title={safety.title} variant={safety.blocked ? 'danger' : 'success'} />
      <DisclosureCard icon="nutrition" summary="جزئیات علمی برای مرور دقیق‌تر" title="سهم تغذیه و کنترل مواجهه">
        <Text style={textStyles.name}>سهم مکمل</Text>
        <ContributionRows contribution={order.supplement_nutrient_contribution} />
        <Text style={textStyles.mutedText}>
          کنترل مواجهه ترکیبی: {safety.blocked ? 'نیازمند بررسی' : 'بدون منع ثبت‌شده'}
        </Text>
      </DisclosureCard>
      {acknowledgedAt ? (
        <Text style={textStyles.mutedText}>تأیید عضو ثبت شده است.</Text>
      ) : (
        !safety.blocked && <Button label="دستور را دیدم" loading={isBeingAcknowledged} onPress={onAcknowledge} />
      )}
    </View>
  );
}

function doseText({ dose_amount: amount, dose_unit: unit, frequency }: SupplementOrder): string {
  const dose = `${amount === null ? '—' : formatNutritionNumber(amount)} ${unit ?? ''}`;
  return dottedFacts([dose, frequency ?? 'دفعات ثبت نشده']);
}

const nutrientLabels = new Map([
  ['energy_kcal', 'انرژی'],
  ['protein_g', 'پروتئین'],
  ['carbohydrate_g', 'کربوهیدرات'],
  ['fat_g', 'چربی'],
]);

type ContributionRowsProps = { contribution: SupplementOrder['supplement_nutrient_contribution'] | null | undefined };

/** What the supplement adds to the day, as the service says it. */
function ContributionRows({ contribution }: ContributionRowsProps) {
  const rows = Object.entries(contribution ?? {});
  if (rows.length === 0) return <Text style={textStyles.text}>—</Text>;
  return rows.map(([code, amount], index) => (
    <LabelValueRow
      key={code}
      divided={index > 0}
      label={nutrientLabels.get(code) ?? 'سایر مواد مغذی'}
      value={<Text style={[textStyles.text, styles.amount]}>{amount}</Text>}
    />
  ));
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { gap: spacing[4] },
  order: { gap: spacing[3], paddingVertical: spacing[4] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1 },
  heading: { ...RTL_ROW, columnGap: spacing[3], flexWrap: 'wrap', justifyContent: 'space-between' },
  name: { flexShrink: 1 },
  amount: LTR_TEXT,
});
