import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import {
  Button,
  Card,
  DisclosureCard,
  EmptyState,
  FilterPills,
  LabelValueRow,
  Notice,
  Outcome,
  SectionHeader,
  StateLabel,
} from '@/design';
import { LTR_TEXT, RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { useCheckedWrite } from '@/shell/queries/useCheckedWrite';
import { useNutritionTrackingApi } from '../nutritionTrackingApi';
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

/** The prescribed supplements. The member confirms having read each order. */
export function SupplementOrdersCard() {
  const orders = useSupplementOrders();
  const [filter, setFilter] = useState<StatusFilter>('all');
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
        notRefreshedMessage="آخرین دستورهای ذخیره‌شده نمایش داده می‌شوند."
        offlineMessage="برای مشاهده دستورهای مکمل به اینترنت وصل شو."
        placeholder={300}
        query={orders}
      >
        {(all) => (
          <View>
            {shown.length === 0 && <NoOrders hasOthers={all.length > 0} />}
            {shown.map((order, index) => (
              <OrderItem key={order.id} isFirst={index === 0} order={order} />
            ))}
          </View>
        )}
      </QueryState>
    </Card>
  );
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

function OrderItem({ order, isFirst }: { order: SupplementOrder; isFirst: boolean }) {
  const { status, duration_days: days, instructions, rationale, acknowledged_at: acknowledgedAt } = order;
  const safety = supplementSafetyPresentation(order.combined_exposure_safety);
  return (
    <View style={[styles.order, !isFirst && styles.divided]}>
      <View>
        <View style={styles.heading}>
          <Text accessibilityRole="header" aria-level={3} style={[textStyles.name, styles.name]}>
            {withDirectionMark(order.name)}
          </Text>
          <StateLabel label={supplementStatusLabel(status)} small state={states.get(status as 'active') ?? 'idle'} />
        </View>
        <Text style={textStyles.text}>{doseText(order)}</Text>
      </View>
      {days !== null && <Text style={textStyles.mutedText}>مدت: {figureText(days, { unit: 'روز' })}</Text>}
      {instructions ? (
        <Text style={textStyles.mutedText}>{withDirectionMark(`دستور مصرف: ${instructions}`)}</Text>
      ) : null}
      {rationale ? <Text style={textStyles.mutedText}>{withDirectionMark(`علت ثبت: ${rationale}`)}</Text> : null}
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
        !safety.blocked && <Acknowledgement orderId={order.id} />
      )}
    </View>
  );
}

function Acknowledgement({ orderId }: { orderId: string }) {
  const api = useNutritionTrackingApi();
  const { failure, isBusy, isRunning, run } = useCheckedWrite(
    () => ({
      send: () => api.acknowledgeSupplementOrder(orderId, { adherence_note: null }),
      proof: async () =>
        (await api.getSupplementOrders()).find(({ id, acknowledged_at }) => id === orderId && acknowledged_at !== null),
    }),
    {
      subject: 'supplement orders',
      tell: (error) => ({ message: clinicalErrorMessage(error, 'تأیید دستور مکمل انجام نشد.') }),
    },
  );
  return (
    <>
      <Button disabled={isBusy} label="دستور را دیدم" loading={isRunning} onPress={() => run()} />
      <Outcome compact {...failure} variant="danger" />
    </>
  );
}

function doseText({ dose_amount: amount, dose_unit: unit, frequency }: SupplementOrder): string {
  const dose = figureText(amount ?? '—', { unit: unit ?? undefined, maximumFractionDigits: 2 });
  return dottedFacts([dose, frequency ?? 'دفعات ثبت نشده']);
}

const nutrientLabels = new Map([
  ['energy_kcal', 'انرژی'],
  ['protein_g', 'پروتئین'],
  ['carbohydrate_g', 'کربوهیدرات'],
  ['fat_g', 'چربی'],
]);

type ContributionRowsProps = { contribution: SupplementOrder['supplement_nutrient_contribution'] | null | undefined };

/** The nutrients that the supplement adds per day. Their amounts are shown as the service sends them. */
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
