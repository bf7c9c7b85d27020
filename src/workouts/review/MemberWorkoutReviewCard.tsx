/*
 * Shows a coach's proposal beside the plan it would replace: the state of the review, both
 * versions, the list of changes, the full proposed structure and the controls to answer.
 * Everything is drawn from the `review` record, and the components here keep no state of their
 * own. `answers` passes through unread to `ProposalAnswer`. Each change takes its value before
 * from the source plan and its value after from the proposed one.
 */
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card, CardFooter, DisclosureCard, Notice, SectionHeader, StateLabel } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, unbroken } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { wholeNumber } from '../plans/wholeNumber';
import { type WorkoutPlan, type WorkoutPlanExercise } from '../plans/workoutPlanRecords';
import { changeLabel, changeTypeOf, formatDifferenceValue } from './differenceText';
import { ProposalAnswer } from './ProposalAnswer';
import { type ProposalAnswers } from './reviewQueries';
import { type WorkoutPlanDifference, type WorkoutReview } from './workoutReviewRecords';

type MemberWorkoutReviewCardProps = { review: WorkoutReview; answers: ProposalAnswers };

/** The changes that the coach proposes, for the member to accept or to send back. */
export function MemberWorkoutReviewCard({ review, answers }: MemberWorkoutReviewCardProps) {
  const { status, coach_display_name, coach_note, proposed_plan, difference_summary, member_rejection_note } = review;
  const isAwaiting = status === 'awaiting_member_acceptance';
  // A rejection note is enough to count as sent back, whatever the status, unless the proposal
  // awaits an answer. In that case the note itself still shows further down, but without the
  // label.
  const wasSentBack = !isAwaiting && Boolean(member_rejection_note || status === 'member_changes_requested');
  // `ProposalAnswer` has the status as its key, so a new status mounts it afresh and drops its
  // local state. The texts of the review are tested with `? :` instead of `&&`, because `&&` would
  // leave an empty string as a child outside `Text`, which React Native doesn't allow.
  return (
    <Card style={styles.card}>
      <View style={styles.texts}>
        <SectionHeader small title="تغییرات پیشنهادی مربی" />
        {isAwaiting && <StateLabel label="در انتظار تایید شما" state="attention" />}
        {wasSentBack && <StateLabel label="درخواست اصلاح ثبت شد؛ پیشنهاد به مربی برگشت." state="idle" />}
        {isAwaiting && <Text style={textStyles.mutedText}>برنامه فعلی تا زمانی که تأیید نکنی فعال می‌ماند.</Text>}
        {wasSentBack && (
          <Text style={textStyles.mutedText}>
            پیشنهاد و توضیح تو برای مربی ارسال شده و برنامه فعلی همچنان فعال است.
          </Text>
        )}
        {coach_display_name ? <Text style={textStyles.name}>{`مربی: ${coach_display_name}`}</Text> : null}
      </View>
      {coach_note ? <Notice compact message={coach_note} title="یادداشت مربی" /> : null}
      <PlanComparison review={review} />
      <View style={styles.differences}>
        <SectionHeader
          small
          title="خلاصه تغییرات"
          trailing={
            <Text style={textStyles.mutedText}>{`${formatPersianNumber(difference_summary.length)} تغییر`}</Text>
          }
        />
        {difference_summary.length === 0 && <Text style={textStyles.mutedText}>تغییر ساختاری ثبت نشده است.</Text>}
        {difference_summary.map((difference, index) => (
          <DifferenceRow key={index} difference={difference} isFirst={index === 0} review={review} />
        ))}
      </View>
      {proposed_plan && <ProposedPlan plan={proposed_plan} />}
      {member_rejection_note ? (
        <Notice compact message={member_rejection_note} title="توضیح درخواست اصلاح" variant="warning" />
      ) : null}
      <ProposalAnswer key={status} answers={answers} review={review} />
    </Card>
  );
}

/**
 * Undefined without a plan, without days or if the first day has no exercises. `days` and
 * `exercises` must be arrays, though: just their first entries may be missing.
 */
const firstExerciseName = (plan: WorkoutPlan | null) => plan?.days[0]?.exercises[0]?.exercise.name_fa;

/**
 * Each version is represented by the first exercise of its first day. If the names are equal, the
 * right side says that the exercise is the same, which tells nothing about its sets or the later
 * exercises; those changes belong in the list below.
 */
function PlanComparison({ review: { source_plan, proposed_plan } }: { review: WorkoutReview }) {
  const current = firstExerciseName(source_plan);
  const proposed = firstExerciseName(proposed_plan);
  return (
    <View accessibilityLabel="مقایسه نسخه‌ها" style={styles.comparison}>
      <View style={styles.version}>
        <Text style={textStyles.label}>نسخه فعلی</Text>
        <Text style={[textStyles.text, styles.bold]}>{withDirectionMark(current ?? 'برنامه فعلی')}</Text>
      </View>
      <Arrow />
      <View style={styles.version}>
        <Text style={textStyles.label}>نسخه پیشنهادی</Text>
        <Text style={[textStyles.text, styles.bold]}>
          {proposed === current ? 'همان حرکت' : withDirectionMark(proposed ?? 'پیشنهاد مربی')}
        </Text>
      </View>
    </View>
  );
}

/** Points in the reading direction. */
const Arrow = () => <AppIcon color={colors.muted} name="arrowLeft" />;

type DifferenceRowProps = { difference: WorkoutPlanDifference; review: WorkoutReview; isFirst: boolean };

function DifferenceRow({ difference, review, isFirst }: DifferenceRowProps) {
  // `generated` is the value before the change and `approved` the one after it. Each must be
  // formatted with its own plan, the source or the proposed one.
  const { day_number, order_index, generated, approved } = difference;
  // Worked out once, so that the label and both values agree on the kind of change.
  const changeType = changeTypeOf(difference.change_type);
  // Anything but a number shows as 0 here, not as the dash that `wholeNumber` gives for a missing
  // value.
  const numberText = (value: unknown) => wholeNumber(typeof value === 'number' ? value : 0);
  return (
    <View style={[styles.difference, !isFirst && styles.followingDifference]}>
      <View style={styles.differenceHead}>
        <Text style={[textStyles.text, styles.bold]}>{changeLabel(changeType)}</Text>
        <Text style={textStyles.label}>
          {dottedFacts([unbroken(`روز ${numberText(day_number)}`), unbroken(`حرکت ${numberText(order_index)}`)])}
        </Text>
      </View>
      <View style={styles.comparison}>
        <View style={styles.version}>
          <Text style={textStyles.label}>قبل</Text>
          <Text style={textStyles.mutedText}>
            {withDirectionMark(formatDifferenceValue(generated, changeType, review.source_plan))}
          </Text>
        </View>
        <Arrow />
        <View style={styles.version}>
          <Text style={textStyles.label}>بعد</Text>
          <Text style={textStyles.text}>
            {withDirectionMark(formatDifferenceValue(approved, changeType, review.proposed_plan))}
          </Text>
        </View>
      </View>
    </View>
  );
}

/**
 * Nests three levels of disclosure: the plan, its days and their exercises. `order_index` is shown
 * as it comes, without adding 1, and an empty note gets the same text as a missing one.
 */
function ProposedPlan({ plan }: { plan: WorkoutPlan }) {
  return (
    <DisclosureCard summary="روزها و حرکت‌های پیشنهادی" title="مشاهده ساختار کامل برنامه پیشنهادی">
      <CardFooter>
        {plan.days.map((day) => (
          <DisclosureCard
            key={day.id}
            frameless
            summary={`${wholeNumber(day.exercises.length)} حرکت`}
            title={`روز ${wholeNumber(day.day_number)} · ${day.title_fa}`}
          >
            <CardFooter>
              {day.exercises.map((planned) => (
                <DisclosureCard
                  key={planned.id}
                  frameless
                  summary={prescriptionSummary(planned)}
                  title={`حرکت ${wholeNumber(planned.order_index)} · ${planned.exercise.name_fa}`}
                >
                  <Text style={textStyles.text}>{withDirectionMark(planned.notes_fa || 'بدون یادداشت')}</Text>
                </DisclosureCard>
              ))}
            </CardFooter>
          </DisclosureCard>
        ))}
      </CardFooter>
    </DisclosureCard>
  );
}

/**
 * The mode decides which pair of limits counts, so repetitions on a timed exercise are ignored,
 * and seconds on any other.
 */
function prescriptionSummary(planned: WorkoutPlanExercise): string {
  const { prescription_mode, sets, reps_min, reps_max, duration_min_seconds, duration_max_seconds } = planned;
  const isTimed = prescription_mode === 'duration';
  const min = (isTimed ? duration_min_seconds : reps_min) ?? 0;
  // Without an upper limit the lower one is repeated: 3 sets with a `reps_min` of 8 and no
  // `reps_max` read 3 × 8–8, in Persian digits.
  const max = (isTimed ? duration_max_seconds : reps_max) ?? min;
  return `${wholeNumber(sets ?? 0)} × ${wholeNumber(min)}–${wholeNumber(max)} ${isTimed ? 'ثانیه' : 'تکرار'}`;
}

/**
 * `Arrow` above can use `colors` because it reads them when it renders, after the module has been
 * evaluated.
 */
const { colors, spacing, typography } = korvantaTokens;

/**
 * In `version`, `flex` gives both columns the same width, and `alignSelf` keeps them at the top
 * when one text is longer, while the arrow stays centred. `followingDifference` draws its line
 * above every row but the first, so lines appear only between rows.
 */
const styles = StyleSheet.create({
  card: { gap: spacing[5] },
  texts: { gap: spacing[2] },
  bold: { fontWeight: typography.fontWeight.bold },
  comparison: { ...RTL_ROW, alignItems: 'center', gap: spacing[3] },
  version: { alignSelf: 'flex-start', flex: 1 },
  differences: { gap: spacing[3] },
  difference: { gap: spacing[1] },
  followingDifference: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[3] },
  differenceHead: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2], justifyContent: 'space-between' },
});
