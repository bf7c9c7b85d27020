/*
 * Draws the read-only boxes and chips that tell a member where one plan version stands: its
 * review, its lifecycle, a few facts, the physician's changes and the warnings. Everything comes
 * from props, with no local state and no requests, so new content appears when the caller passes a
 * new plan. Strings from the service are looked up in maps, and a value without an entry is either
 * shown raw or dropped, depending on the place. Two private layouts, one for the review and one
 * for a chip, keep the variants alike.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Notice, StateLabel } from '@/design';
import { formatTehranDateTime } from '@/core/calendar/tehranTime';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { formatNutritionNumber } from '../targets/nutritionTargetRules';
import { dateText } from './dateText';
import { Emoji, type EmojiName } from '@/design/components/Emoji';
import { knownSentences } from './knownSentences';
import { type NutritionPlan } from './nutritionPlanRecords';
import { isRejected, isReviewOpen } from './planEditing';

const { colors, radii, spacing } = korvantaTokens;

/** Whether the physician has a say in this version, and has given their word. */
export function PhysicianReviewCard({ plan }: { plan: NutritionPlan }) {
  // Decided first, so a version on the automatic path gets the neutral box even when
  // physician_approved is false. The branches below can then take a required review for granted.
  if (!plan.physician_review_required) {
    return (
      <ReviewBox
        ground={colors.infoSurface}
        line="این نسخه طبق مسیر خودکار قابل استفاده است."
        mark={<AppIcon color={colors.aqua} name="check" />}
        title="بررسی پزشک لازم نیست"
      />
    );
  }
  // Has to come before isReviewOpen. A required review without an approval counts as open, so a
  // rejected version that was never approved could otherwise be announced as still waiting.
  if (isRejected(plan)) {
    return (
      <ReviewBox
        color={colors.danger}
        ground={colors.dangerSurface}
        line="این نسخه قابل پیروی نیست؛ نسخه جدیدی بساز."
        mark={<Emoji name="🧑‍⚕️" size={24} />}
        title="ردشده توسط پزشک"
      />
    );
  }
  if (isReviewOpen(plan)) {
    return (
      <ReviewBox
        color={colors.amber}
        ground={colors.warningSurface}
        line="پیش‌نویس موقت؛ نیازمند بررسی پزشک"
        mark={<Emoji name="🧑‍⚕️" size={24} />}
        title="در انتظار بررسی پزشک"
      />
    );
  }
  // Reached only with a required review that is neither rejected nor open. The approval date is
  // optional in the record: without one the card keeps its title and drops the second line, and a
  // date that makes the formatter throw appears as the service sent it.
  const approvedAt = plan.physician_approved_at;
  return (
    <ReviewBox
      color={colors.success}
      ground={colors.successSurface}
      line={approvedAt ? `تاریخ تأیید: ${dateText(formatTehranDateTime, approvedAt)}` : null}
      mark={<Emoji name="🧑‍⚕️" size={24} />}
      title="تأییدشده توسط پزشک"
    />
  );
}

type ReviewBoxProps = { mark: ReactNode; title: string; line: string | null; ground: string; color?: string };

/**
 * The title falls back to the ink colour, which the box for an unneeded review relies on. A null
 * line leaves out the second text. The mark is hidden from assistive technology, so the title and
 * line must carry the whole meaning.
 */
function ReviewBox({ mark, title, line, ground, color = colors.ink }: ReviewBoxProps) {
  return (
    <View style={[styles.box, styles.review, getRowDirectionStyle(), { backgroundColor: ground }]}>
      <View aria-hidden style={[styles.mark, { backgroundColor: ground }]}>
        {mark}
      </View>
      <View style={styles.texts}>
        <Text style={[textStyles.name, { color }]}>{title}</Text>
        {line && <Text style={textStyles.mutedText}>{line}</Text>}
      </View>
    </View>
  );
}

/**
 * Label and tone for the lifecycle values known here. The record's type also admits other strings,
 * so a new status needs an entry to get its own wording.
 */
const lifecycles = new Map<string, { label: string; state: 'now' | 'done' | 'attention' | 'failed' | 'idle' }>([
  ['active', { label: 'فعال', state: 'done' }],
  ['archived', { label: 'بایگانی‌شده', state: 'idle' }],
  ['awaiting_lab_information', { label: 'در انتظار اطلاعات آزمایش', state: 'attention' }],
  ['changes_requested', { label: 'نیازمند تغییر', state: 'attention' }],
  ['pending_physician_review', { label: 'در انتظار بررسی', state: 'attention' }],
  ['physician_approved', { label: 'تأییدشده', state: 'done' }],
  ['physician_review_in_progress', { label: 'در حال بررسی پزشک', state: 'attention' }],
  ['ready_to_start', { label: 'آماده شروع', state: 'now' }],
  ['rejected', { label: 'ردشده', state: 'failed' }],
]);

/** Few facts about the version, bare under its title. */
export function PlanMetadata({ plan }: { plan: NutritionPlan }) {
  const { revision, lifecycle_status, price_snapshot, input_snapshot } = plan;
  // An unknown status such as "paused" is shown as that very word in the idle tone.
  const lifecycle = lifecycles.get(lifecycle_status) ?? { label: lifecycle_status, state: 'idle' as const };
  // The snapshot is a record of unknown values and may be null, so both counts pass through
  // countText. With 3 main meals and no snack count, the chip reads 3 and a dash.
  const mains = countText(input_snapshot?.main_meals_per_day);
  const snacks = countText(input_snapshot?.snacks_per_day);
  return (
    <View style={[styles.chips, getRowDirectionStyle()]}>
      <Chip icon="📋" text={`نسخه ${formatNutritionNumber(revision)}`}>
        <StateLabel {...lifecycle} small />
      </Chip>
      <Chip icon="🏷️" text={price_snapshot?.references == null ? 'استعلام قیمت' : 'قیمت‌ها به‌روز و معتبر'} />
      <Chip icon="🍽️" text={`چیدمان: ${mains} وعده اصلی + ${snacks} میان‌وعده`} />
    </View>
  );
}

/**
 * The string "3", NaN and undefined all give the dash, while 0 is a valid count and is formatted.
 */
const countText = (count: unknown) =>
  typeof count === 'number' && Number.isFinite(count) ? formatNutritionNumber(count) : '—';

function Chip({ icon, text, children }: { icon: EmojiName; text: string; children?: ReactNode }) {
  return (
    <View style={[styles.chip, getRowDirectionStyle()]}>
      <Emoji name={icon} size={16} />
      <Text style={[textStyles.label, styles.chipText]}>{text}</Text>
      {children}
    </View>
  );
}

export function ReferencePlanNotice() {
  return (
    <View style={[styles.box, styles.note]}>
      <Text style={textStyles.text}>این نسخه فقط برای مشاهده تاریخچه است و برنامه فعال تو نیست.</Text>
    </View>
  );
}

/** What the physician writes to the member, and what else belongs to the review. */
export function PlanNotice({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={[styles.box, styles.note]}>
      <Text style={textStyles.name}>{title}</Text>
      {children}
    </View>
  );
}

/**
 * Null and undefined are stripped, so the caller has to check the summary before rendering it.
 */
type PlanChanges = NonNullable<NutritionPlan['physician_change_summary']>;

/**
 * Each entry shows its operation, else its action, else a general phrase. The index serves as the
 * key because the entries carry no id and two of them may have the same text.
 */
export function PlanChangeSummary({ changes }: { changes: PlanChanges }) {
  return (
    <PlanNotice title="خلاصه تغییرات پزشک">
      {changes.map(({ operation, action }, index) => (
        <Text key={index} style={textStyles.mutedText}>
          • {operation ?? action ?? 'تغییر برنامه'}
        </Text>
      ))}
    </PlanNotice>
  );
}

const warnings = new Map([
  ['INSUFFICIENT_PRICE_COVERAGE', 'پوشش قیمت مرجع برای همه مواد غذایی کافی نیست.'],
  ['PHYSICIAN_REVIEW_REQUIRED', 'این نسخه تا بررسی پزشک برای تصمیم نهایی آماده نیست.'],
  ['PRICE_SNAPSHOT_STALE', 'قیمت‌های مرجع این نسخه ممکن است تازه نباشند.'],
  ['SAFETY_REVIEW_REQUIRED', 'این نسخه به بررسی ایمنی تغذیه نیاز دارد.'],
]);

export function PlanWarnings({ codes }: { codes: readonly string[] }) {
  // PRICE_SNAPSHOT_STALE twice plus an unknown code gives one sentence. Unknown codes alone give
  // an empty string, which is falsy, so no notice appears.
  const message = knownSentences(codes, warnings);
  return message ? <Notice compact message={message} title="هشدارهای برنامه" variant="warning" /> : null;
}

/**
 * The row direction isn't stored here: the components add getRowDirectionStyle() when they render.
 * The shrinking text and the maximum width keep a long chip within its row.
 */
const styles = StyleSheet.create({
  box: { borderRadius: radii.card, padding: spacing[4] },
  review: { alignItems: 'center', gap: spacing[3] },
  mark: { alignItems: 'center', borderRadius: radii.pill, height: 44, justifyContent: 'center', width: 44 },
  texts: { flex: 1 },
  chips: { flexWrap: 'wrap', gap: spacing[2] },
  chip: {
    alignItems: 'center',
    backgroundColor: colors.surfaceHighlight,
    borderRadius: radii.pill,
    gap: spacing[2],
    maxWidth: '100%',
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[1],
  },
  chipText: { flexShrink: 1 },
  note: { backgroundColor: colors.infoSurface, gap: spacing[1] },
});
