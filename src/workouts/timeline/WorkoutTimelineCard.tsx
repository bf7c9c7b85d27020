/*
 * Shows the view that fits the state of the plan's timeline, from a plan ready to start to a
 * completed day. `workoutTimelinePresentation` derives that state and the sessions to show, and
 * the views for starting and for a session send their steps through the shared `steps`. A failed
 * step is reported below whichever view is open. A helper that renders nothing calls `hold` before
 * a new timeline reaches the screen, so the card keeps its place.
 */
import { Component, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { CinematicSurface } from '@/design';
import { useScrollAnchor } from '@/design/components/scrollAnchor';
import { dottedFacts, unbroken } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { WriteFailure } from '@/shell/queries/WriteFailure';
import { type CycleSteps } from '../cycle/useCycleStep';
import { wholeNumber } from '../plans/wholeNumber';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { workoutTimelinePresentation } from './programTimelinePresentation';
import { type ProgramTimelineSession, type ProgramTimelineWorkout } from './programTimelineRecords';
import { SessionContent } from './SessionContent';
import { StartContent } from './StartContent';
import { DateLine, TimelineHeading } from './TimelineHeading';
import { formatWorkoutDate } from './workoutDate';

type WorkoutTimelineCardProps = {
  plan: WorkoutPlan;
  timeline: ProgramTimelineWorkout;
  /** The timeline's `local_date`. */
  today: string;
  steps: CycleSteps;
};

/** Today's state of the plan, with the buttons for what can be done about it. */
export function WorkoutTimelineCard({ plan, timeline, today, steps }: WorkoutTimelineCardProps) {
  // `hold` works on this ref, so it belongs on the view that wraps the whole card.
  const card = useRef<View>(null);
  const { hold } = useScrollAnchor(card);
  const { state, focusedSession, nextSession } = workoutTimelinePresentation(timeline);
  // This return has to stay below the hooks, because React needs them to run in the same order on
  // every render.
  if (state === 'none') return null;
  // The key joins the session's id and the day. When either changes, `SessionContent` mounts again
  // and its date picker starts from the new `today` instead of keeping an old choice. Without a
  // focused session this value is falsy, so the today and overdue views render nothing.
  const session = focusedSession && {
    key: `${focusedSession.id} ${today}`,
    durationWeeks: plan.plan_duration_weeks,
    session: focusedSession,
    today,
    steps,
  };
  // In the completed state, the line about the next session is left out if there is none but an
  // overdue session remains. Its fallback says that all sessions are complete, which would be
  // untrue then.
  return (
    <View ref={card}>
      <BeforeNextTimeline onBeforeUpdate={hold} timeline={timeline} />
      <CinematicSurface accent style={styles.card} testID="workout-timeline-card" variant="hero">
        {state === 'ready' && <StartContent key={`${plan.id} ${today}`} planId={plan.id} steps={steps} today={today} />}
        {state === 'scheduled' && <ScheduledContent startDate={timeline.start_date} />}
        {state === 'today' && session && <SessionContent {...session} key={session.key} kind="today" />}
        {state === 'overdue' && session && <SessionContent {...session} key={session.key} kind="overdue" />}
        {state === 'rest' && (
          <TimelineHeading title="روز استراحت">
            <NextSession session={nextSession} without="جلسهٔ دیگری برای این برنامه باقی نمانده است." />
          </TimelineHeading>
        )}
        {state === 'completed' && (
          <TimelineHeading title="تمرین امروز کامل شد">
            {(nextSession || !timeline.overdue_session) && (
              <NextSession session={nextSession} without="همهٔ جلسه‌های این برنامه کامل شده‌اند." />
            )}
          </TimelineHeading>
        )}
        {state === 'legacy' && (
          <TimelineHeading title="برنامه فعلی">
            <Text style={textStyles.mutedText}>
              جزئیات روزانهٔ این برنامهٔ قدیمی در دسترس نیست، اما خلاصهٔ هفتگی همچنان فعال است.
            </Text>
          </TimelineHeading>
        )}
        <WriteFailure compact fallback="تغییر وضعیت جلسه انجام نشد؛ دوباره تلاش کن." outcome={steps.outcome} />
      </CinematicSurface>
    </View>
  );
}

type BeforeNextTimelineProps = { timeline: ProgramTimelineWorkout; onBeforeUpdate: () => void };

/**
 * Keeps the card in place when a new timeline opens another training day above it. Only a class component can call
 * `onBeforeUpdate` just before the update.
 */
class BeforeNextTimeline extends Component<BeforeNextTimelineProps> {
  /**
   * React calls this after rendering but before the changes reach the native views, so the card's
   * old position can still be measured. An effect would run too late for that.
   */
  override getSnapshotBeforeUpdate(before: BeforeNextTimelineProps) {
    // Compares by reference, so a render with the same timeline object, such as one caused by a
    // step becoming busy, doesn't hold the card.
    if (before.timeline !== this.props.timeline) this.props.onBeforeUpdate();
    return null;
  }

  /** React warns if this is missing next to `getSnapshotBeforeUpdate`. */
  override componentDidUpdate() {}

  override render() {
    return null;
  }
}

/**
 * The caller supplies `without`, because a missing next session means something different on a
 * rest day than after a completed one.
 */
function NextSession({ session, without }: { session: ProgramTimelineSession | null; without: string }) {
  const text = session
    ? dottedFacts([
        'تمرین بعدی',
        unbroken(`جلسه ${wholeNumber(session.session_number)}`),
        formatWorkoutDate(session.scheduled_date) ?? 'تاریخ نامعتبر',
      ])
    : without;
  return <Text style={textStyles.mutedText}>{text}</Text>;
}

/**
 * Without a valid start date the date line disappears, while the title and the explanation stay.
 */
function ScheduledContent({ startDate }: { startDate?: string | null }) {
  return (
    <TimelineHeading title="شروع برنامه زمان‌بندی شده است">
      <DateLine date={startDate} label="تاریخ شروع" />
      <Text style={textStyles.mutedText}>با رسیدن تاریخ شروع، وضعیت جلسه‌های برنامه نمایش داده می‌شود.</Text>
    </TimelineHeading>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ card: { gap: spacing[4], padding: spacing[4] } });
