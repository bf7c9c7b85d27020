/*
 * Lays out one opened case: the member with the plan's status and revision, a few figures, the
 * profile summary, and then one of four sections chosen by local state. The desk is handed to each
 * section, so typed text and the read-only state have a single source. The plan section stays
 * mounted while hidden; the other three are mounted only when chosen, so whatever must outlast a
 * switch belongs in the desk and not in their local state.
 */
import { Activity, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { irrToToman } from '@/core/money/toman';
import { MetricStrip, Notice, SegmentedControl } from '@/design';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { CaseHead } from '../desk/OpenCase';
import { ReviewProfileSummaryCard } from '../profileSummary/ReviewProfileSummaryCard';
import { LabsCard } from './LabsCard';
import { NotesSection } from './NotesSection';
import { type NutritionReviewQueueItem } from './physicianReviewApi';
import { PhysicianStatusLabel } from './PhysicianStatusLabel';
import { PlanSection } from './PlanSection';
import { SupplementsCard } from './SupplementsCard';
import { type PhysicianDesk } from './usePhysicianDesk';

/**
 * The type of the selected section is derived from these values. A new entry also needs a branch
 * of its own in the detail view, or choosing it shows nothing below the selector.
 */
const sections = [
  { value: 'plan', label: 'بررسی برنامه' },
  { value: 'labs', label: 'آزمایش‌ها' },
  { value: 'supplements', label: 'مکمل‌ها' },
  { value: 'notes', label: 'یادداشت‌ها' },
] as const;

type PhysicianReviewDetailProps = { desk: PhysicianDesk; plan: NutritionPlan; review: NutritionReviewQueueItem };

/** One case: the member, and then the selected section. */
export function PhysicianReviewDetail({ desk, plan, review }: PhysicianReviewDetailProps) {
  const [section, setSection] = useState<(typeof sections)[number]['value']>('plan');
  const { isReadOnly } = desk;
  // `||` lets an empty name or one of only spaces fall through to the general word, which `??`
  // would not. `initialsOf` therefore gets a trimmed text with at least one word: 'One Two Three'
  // gives O and T, and spreading a word takes its first code point whole.
  const name = review.member_display_name?.trim() || 'کاربر کروانتی';
  // A revision is a version number, so 1200 shows without a thousands separator or decimals.
  const revision = formatPersianNumber(plan.revision, { maximumFractionDigits: 0, useGrouping: false });
  return (
    <View style={styles.detail}>
      <CaseHead
        eyebrow="پروندهٔ تغذیه"
        initials={initialsOf(name)}
        member={name}
        state={<PhysicianStatusLabel status={plan.review_status} />}
        title={`نسخه در حال بررسی ${revision}`}
      />
      {isReadOnly && <Notice message="این پرونده در حالت فقط‌خواندنی نمایش داده می‌شود." variant="info" />}
      <MetricStrip
        items={[
          { label: 'هزینه هفتگی', value: `${irrToToman(plan.weekly_cost_irr)} تومان` },
          { label: 'مدت', value: `${formatPersianNumber(plan.days.length)} روز` },
          { label: 'حالت', value: isReadOnly ? 'فقط‌خواندنی' : 'قابل ویرایش' },
        ]}
      />
      <ReviewProfileSummaryCard summary={plan.profile_summary} />
      <SegmentedControl
        accessibilityLabel="بخش‌های پرونده"
        onChange={setSection}
        options={sections}
        selectedValue={section}
      />
      {/* `Activity` keeps the days and meals expanded while another section shows. */}
      <Activity mode={section === 'plan' ? 'visible' : 'hidden'}>
        <PlanSection desk={desk} plan={plan} />
      </Activity>
      {section === 'labs' && <LabsCard desk={desk} />}
      {section === 'supplements' && <SupplementsCard desk={desk} />}
      {section === 'notes' && <NotesSection desk={desk} />}
    </View>
  );
}

/** Separated by a zero-width non-joiner, because Persian letters would join. */
const initialsOf = (name: string) =>
  name
    .split(/\s+/)
    .slice(0, 2)
    .map((word) => [...word][0])
    .join('\u200c');

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  detail: { gap: spacing[4] },
});
