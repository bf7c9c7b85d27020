/*
 * Shows the current training cycle next to a plan and, while the cycle is active, the form for its
 * weekly check-in. The cycle comes from the shared current-cycle query, which goes to `QueryState`
 * together with the messages for a failure, stale data and a missing connection. The render
 * function first rules out a missing cycle, then one of another plan, so the summary and the
 * check-in get a cycle that belongs to `plan`.
 */
import { StyleSheet, View } from 'react-native';
import { Card, Facts, Notice, SectionHeader, StateLabel } from '@/design';
import { unbroken } from '@/design/text/figureText';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { type WorkoutPlan } from '../plans/workoutPlanRecords';
import { workoutMoment } from '../timeline/workoutDate';
import { useCurrentCycle } from './cycleQueries';
import { WeeklyCheckInPanel } from './WeeklyCheckInPanel';
import { workoutCycleWeekDisplay } from './workoutCycleApi';
import { type WorkoutCycle } from './workoutCycleRecords';

/** The plan's current cycle with its weekly check-in. */
export function WorkoutCyclePanel({ plan }: { plan: WorkoutPlan }) {
  const current = useCurrentCycle();
  return (
    <QueryState
      failureMessage="چرخهٔ فعلی دریافت نشد."
      notRefreshedMessage="اطلاعات چرخه تازه‌سازی نشده است."
      offlineMessage="برای دریافت چرخهٔ فعلی به اینترنت وصل شو."
      placeholder={140}
      query={current}
    >
      {(cycle) => {
        if (!cycle) return <Notice message="برای این برنامه چرخهٔ فعالی پیدا نشد." />;
        // The query asks for the current cycle without naming a plan, so the answer can belong to
        // another plan than the one given here. Without this check the check-in would get a cycle
        // and a plan that don't match.
        if (cycle.workout_plan_id !== plan.id) {
          return <Notice message="چرخهٔ فعلی با این نسخهٔ برنامه هماهنگ نیست." variant="warning" />;
        }
        return (
          <View style={styles.panel} testID="workout-cycle-panel">
            <CycleSummary cycle={cycle} />
            {cycle.status === 'active' && (
              // Remounts each week, so that no answers carry over.
              <WeeklyCheckInPanel key={`${cycle.cycle_id} ${cycle.current_week}`} cycle={cycle} plan={plan} />
            )}
          </View>
        );
      }}
    </QueryState>
  );
}

function CycleSummary({ cycle }: { cycle: WorkoutCycle }) {
  const { currentWeek, durationWeeks } = workoutCycleWeekDisplay(cycle);
  // There are just two labels: a cycle with a status other than `active` is shown as completed.
  const isActive = cycle.status === 'active';
  return (
    <Card style={styles.card}>
      <SectionHeader
        small
        eyebrow="چرخهٔ تمرین"
        title="چرخهٔ فعلی"
        trailing={<StateLabel label={isActive ? 'فعال' : 'تکمیل‌شده'} state={isActive ? 'done' : 'idle'} />}
      />
      <Facts
        columns={3}
        facts={[
          { label: 'هفته فعلی', value: String(currentWeek) },
          { label: 'کل چرخه', value: unbroken(`${durationWeeks} هفته`) },
          { label: 'شروع', value: workoutMoment(cycle.started_at) ?? '—' },
        ]}
      />
    </Card>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  panel: { gap: spacing[3] },
  card: { gap: spacing[4] },
});
