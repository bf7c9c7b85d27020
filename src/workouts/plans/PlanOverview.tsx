/*
 * Renders the top of a workout plan: its length in weeks, a strip of four facts, and a separate
 * banner for the coach's review. The plan and the `historical` flag decide everything that is
 * shown; nothing is fetched or kept in state here. The header and the banner are exported too, so
 * they can be placed without the strip.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Badge, Facts, SectionHeader } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { wholeNumber } from './wholeNumber';
import { type WorkoutPlan } from './workoutPlanRecords';
import { getWorkoutPlanSummaryStatus, workoutPlanAverageDuration } from './workoutPlanRules';

const { colors, spacing } = korvantaTokens;

export function PlanHeader({ weeks }: { weeks: number }) {
  return <SectionHeader title="برنامه تمرینی من" trailing={<Badge label={`${wholeNumber(weeks)} هفته`} />} />;
}

type PlanOverviewProps = { plan: WorkoutPlan; historical: boolean };

export function PlanOverview({ plan, historical }: PlanOverviewProps) {
  return (
    <View style={styles.overview}>
      <PlanHeader weeks={plan.plan_duration_weeks} />
      <PlanContextStrip historical={historical} plan={plan} />
      {historical && <Text style={textStyles.mutedText}>این نسخه فقط برای مشاهده است.</Text>}
    </View>
  );
}

/**
 * Spread into the first fact of the strip, so `value` and `color` must keep these names. The keys
 * are the results of `getWorkoutPlanSummaryStatus`; a result without an entry here would leave
 * that fact without a value.
 */
const summaryStates = {
  active: { value: 'فعال', color: colors.success },
  pending: { value: 'در انتظار مربی', color: colors.amber },
  inactive: { value: 'غیرفعال', color: colors.muted },
};

/**
 * A source that isn't listed here reads as "—" in the strip.
 */
const sources = new Map([
  ['ai', 'هوش مصنوعی'],
  ['internal_engine', 'موتور داخلی'],
]);

function PlanContextStrip({ plan, historical }: PlanOverviewProps) {
  return (
    <View accessibilityLabel="خلاصه برنامه">
      <Facts
        columns={4}
        facts={[
          { label: 'برنامه فعلی', ...summaryStates[getWorkoutPlanSummaryStatus(plan, historical)] },
          { label: 'پیش‌برنامه', value: sources.get(plan.generation_source) ?? '—' },
          { label: 'روزهای تمرین', value: figureText(plan.days.length, { unit: 'روز تمرین' }) },
          { label: 'زمان جلسه', value: figureText(workoutPlanAverageDuration(plan), { unit: 'دقیقه' }) },
        ]}
      />
    </View>
  );
}

/** Shows the result and the note of the coach's review, or that it is pending. */
export function CoachReviewBanner({ plan, historical }: PlanOverviewProps) {
  // The empty object stands in for a plan without a review. All three values are then undefined,
  // and only `historical` and `plan.status` choose the banner.
  const { state, coach_display_name: coach, coach_note: note } = plan.coach_review ?? {};
  // Must come first: an older version gets this line whatever its review state or status. Its note
  // is kept only if the coach rejected it.
  if (historical) {
    return <BannerLine note={state === 'coach_rejected' ? note : null}>در حال مشاهده نسخه قبلی</BannerLine>;
  }
  // Either sign of a pending review is enough. A plan whose status is still "pending_review" shows
  // the clock even if its review state is "coach_approved".
  if (state === 'pending_coach_review' || plan.status === 'pending_review') {
    return <BannerLine mark={<AppIcon color={colors.amber} name="clock" size={18} />}>در انتظار تایید مربی</BannerLine>;
  }
  const done = <AppIcon color={colors.success} name="check" size={18} />;
  if (state === 'coach_approved') {
    return (
      <BannerLine mark={done} note={note}>
        {`تأییدشده توسط ${coach ?? 'مربی کروانتا'}`}
      </BannerLine>
    );
  }
  if (state === 'coach_rejected') {
    return (
      <BannerLine mark={<AppIcon color={colors.amber} name="info" size={18} />} note={note}>
        نیاز به اصلاح طبق نظر مربی
      </BannerLine>
    );
  }
  // A failed or superseded plan isn't ready for training.
  return plan.status === 'active' ? <BannerLine mark={done}>برنامه آماده اجراست</BannerLine> : null;
}

type BannerLineProps = { children: string; mark?: ReactNode; note?: string | null };

/**
 * An empty note is treated like null and adds no line.
 */
const BannerLine = ({ children, mark, note }: BannerLineProps) => (
  <View accessibilityRole="text">
    <View style={styles.bannerLine}>
      {mark}
      <Text style={[textStyles.mutedText, styles.bannerText]}>{children}</Text>
    </View>
    {note ? <Text style={textStyles.text}>{withDirectionMark(note)}</Text> : null}
  </View>
);

const styles = StyleSheet.create({
  overview: { gap: spacing[3] },
  bannerLine: { ...RTL_ROW, alignItems: 'center', gap: spacing[2] },
  bannerText: { flexShrink: 1 },
});
