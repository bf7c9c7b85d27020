/*
 * Renders the training days of a plan as an accordion, followed by its explanation and warnings.
 * The timeline decides which day is open at first, which is focused and which is marked as next;
 * presses then take over until the plan or the focused day changes. The schedule holds the open
 * day and the playing preview for all its cards, and the cards report presses through callbacks
 * that stay the same between renders.
 */
import { useRouter } from 'expo-router';
import { useCallback, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Card, Notice, SectionHeader } from '@/design';
import { withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { ProgressiveList } from '@/design/components/ProgressiveList';
import { korvantaTokens } from '@/design/tokens';
import { workoutTimelinePresentation } from '../timeline/programTimelinePresentation';
import { type ProgramTimelineWorkout } from '../timeline/programTimelineRecords';
import { WorkoutDayCard } from './WorkoutDayCard';
import { type WorkoutPlan } from './workoutPlanRecords';
import { getUserVisibleWorkoutWarnings, isWorkoutPlanExecutable } from './workoutPlanRules';

type PlanViewProps = {
  plan: WorkoutPlan;
  /** An older version, shown read-only. */
  historical: boolean;
  /** Awaiting the coach's approval. */
  pending: boolean;
  /** Today's state of this plan; undefined while it loads. */
  timelineWorkout: ProgramTimelineWorkout | null | undefined;
};

/** The training days of a plan, one open at a time, with the service's explanation and warnings. */
export function PlanView({ plan, historical, pending, timelineWorkout }: PlanViewProps) {
  const { days, status, ai_coach_program_explanation_fa: explanation } = plan;
  return (
    <View style={styles.plan} testID={`workout-plan-view-${plan.id}`}>
      {status === 'failed' && <Notice compact message="این نسخه با خطا ساخته شده و قابل اجرا نیست." variant="danger" />}
      {status !== 'failed' && days.length > 0 && (
        <WeeklySchedule historical={historical} pending={pending} plan={plan} timelineWorkout={timelineWorkout} />
      )}
      {explanation ? (
        <Card style={styles.explanation}>
          <Text style={textStyles.eyebrow}>توضیح کروانتا کوچ</Text>
          <Text style={textStyles.text}>{withDirectionMark(explanation)}</Text>
        </Card>
      ) : null}
      {getUserVisibleWorkoutWarnings(plan.warnings).map((warning, index) => (
        <Notice key={index} compact message={warning} variant="warning" />
      ))}
      {plan.body_analysis_provenance?.provisional === true && (
        <Notice
          compact
          message="این برنامه از یافته‌های موقت تحلیل بدن استفاده کرده که هنوز به تأیید هر دو متخصص نرسیده است."
          variant="warning"
        />
      )}
    </View>
  );
}

function WeeklySchedule({ plan, historical, pending, timelineWorkout }: PlanViewProps) {
  const router = useRouter();
  const { state, focusedSession, nextSession } = workoutTimelinePresentation(timelineWorkout);
  const focusedDayId = focusedSession?.workout_day_id;
  // Falls back to the plan's first day if no session is focused, or if the focused day isn't in
  // this plan.
  const firstDay = plan.days.find(({ id }) => id === focusedDayId) ?? plan.days[0];
  // Opens no day before the timeline has loaded, because the timeline decides which day to open.
  const firstOpenDay = timelineWorkout === undefined ? null : (firstDay?.day_number ?? null);

  // Identifies what the open day was chosen for. When the timeline of plan "p1" loads and focuses
  // day "d3", this goes from "p1 unknown" to "p1 d3", and the first open day is chosen anew.
  // Without a focused session it ends in "undefined", which still differs from "unknown", so the
  // plan's first day opens then.
  const shown = `${plan.id} ${timelineWorkout === undefined ? 'unknown' : focusedDayId}`;
  const [opened, setOpened] = useState({ shown, day: firstOpenDay });
  const [activePreview, setActivePreview] = useState<string | null>(null);
  // Setting state during render makes React render again before it shows the result, so the old
  // plan's open day doesn't appear under the new plan. The new state carries the current `shown`,
  // which ends the repetition.
  if (opened.shown !== shown) {
    setOpened({ shown, day: firstOpenDay });
    setActivePreview(null);
  }

  const toggleDay = useCallback((dayNumber: number) => {
    // Stops the clip of a day that closes.
    setActivePreview(null);
    // Only one number is stored, so opening a day closes the one before: with day 2 open, pressing
    // day 3 stores 3, and pressing it again stores null. `shown` is kept, or the reset above would
    // undo the press.
    setOpened((before) => ({ ...before, day: before.day === dayNumber ? null : dayNumber }));
  }, []);
  const togglePreview = useCallback((key: string) => setActivePreview((active) => (active === key ? null : key)), []);
  const openExercise = useCallback(
    (slug: string) => router.push({ pathname: '/member/exercises/[slug]', params: { slug } }),
    [router],
  );

  const isExecutable = isWorkoutPlanExecutable(plan, historical);
  // A pending plan or one that can't be executed comes first and rules out replacements, whatever
  // the timeline says. Otherwise, "ready" puts them off, and every other state allows them now.
  const replacing = !isExecutable || pending ? 'never' : state === 'ready' ? 'later' : 'now';
  const showsNext = isExecutable && (state === 'rest' || state === 'completed');
  return (
    <View style={styles.schedule}>
      <SectionHeader eyebrow="برنامه هفتگی" title="روزهای تمرین تو" />
      <ProgressiveList headHeight={600} partHeight={88}>
        {plan.days.map((day) => {
          // A closed card gets the active preview only if it is the focused day, whose large
          // preview stays visible while closed. The other closed cards get null, so a clip that
          // starts elsewhere doesn't change their props.
          const isOpen = day.day_number === opened.day;
          return (
            <WorkoutDayCard
              key={day.id}
              activePreviewId={isOpen || day.id === focusedDayId ? activePreview : null}
              replacing={replacing}
              day={day}
              expanded={isOpen}
              focus={day.id === focusedDayId}
              onOpenExercise={openExercise}
              onToggle={toggleDay}
              onTogglePreview={togglePreview}
              showNext={showsNext && day.id === nextSession?.workout_day_id}
            />
          );
        })}
      </ProgressiveList>
    </View>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  plan: { gap: spacing[3] },
  schedule: { gap: spacing[3] },
  explanation: { gap: spacing[1] },
});
