/*
 * Turns a member's stored records into one progress overview. It first fixes today, the start and
 * the end as ISO dates in the requested time zone, and `nutrition`, `training`, `trend` and the
 * check-in list then share these values. ISO dates sort as text in calendar order, so they are
 * compared as plain strings. The product mode decides whether the nutrition and training sections
 * are filled, while body measurements are included in either case.
 */
import { korvantaWeekdayFromIsoDate } from '@/core/calendar/tehranTime';
import { type ProgressPreset } from '@/member-home/progress/progressRecords';
import { openBodySessions } from '../body-capture/bodySessions';
import { addDays, dateAt, datesFrom, daysBetween } from '../days';
import { openNutritionPlans } from '../nutrition-plans/nutritionPlans';
import { openTargets } from '../nutrition-plans/targets';
import { openFoodLog } from '../nutrition-tracking/foodLog';
import { type Person } from '../people';
import { type Measurement, openProfiles } from '../profile-onboarding/profiles';
import { type ServiceContext } from '../serviceContext';
import { openWorkoutCycles } from '../workouts/workoutCycles';

/**
 * In days back from today. An earlier start is cut, which `range_clipped` reports.
 */
const LONGEST = 365;

/**
 * Key in the response, field of the measurement, unit.
 */
const metrics = [
  ['weight', 'weight_kg', 'kg'],
  ['waist', 'waist_circumference_cm', 'cm'],
  ['hip', 'hip_circumference_cm', 'cm'],
  ['shoulder_width', 'shoulder_width_cm', 'cm'],
] as const;

/**
 * Removes the noise of floating-point subtraction: 65.5 - 66.2 gives about -0.7000000000000028,
 * which becomes -0.7.
 */
const tenth = (value: number) => Math.round(value * 10) / 10;

/** Computes the member's progress in a period from their sessions, food log, measurements and check-ins. */
export function progressOverview(context: ServiceContext, member: Person, preset: ProgressPreset, timezone: string) {
  const profile = context.shared(openProfiles).of(member);
  const cycles = context.shared(openWorkoutCycles);
  const plans = context.shared(openNutritionPlans);
  const today = dateAt(context.now(), timezone);
  const cycle = cycles.currentCycle(member.id);
  const registered = dateAt(Date.parse(profile.createdAt), timezone);
  // Without a workout cycle the active nutrition plan sets the start, and without either the
  // registration does.
  const programStart = cycle?.startDate ?? plans.active(member.id)?.startDate ?? registered;
  const weekStart = addDays(today, -korvantaWeekdayFromIsoDate(today));
  // Four weeks are the current one and the three before it: a week starting on 1 March gives 8
  // February.
  const wantedStart = { week: weekStart, four_weeks: addDays(weekStart, -21), current_program: programStart }[preset];
  const earliest = addDays(today, -LONGEST);
  const start = wantedStart < earliest ? earliest : wantedStart;
  // Runs to the end of the current week, so the range can hold days and sessions that are still to
  // come.
  const end = addDays(weekStart, 6);
  const isWithin = (date: string) => date >= start && date <= end;
  const hasTraining = profile.productMode !== 'nutrition';
  const hasNutrition = profile.productMode !== 'training';

  function nutrition() {
    const foodLog = context.shared(openFoodLog);
    const target = context.shared(openTargets).current(member.id)?.targets.goal_calories?.preferred ?? null;
    const series = datesFrom(start, daysBetween(start, end) + 1).map((date) => {
      // A total of 0 is treated like a missing one: the day is not recorded and enters no average.
      const actual = date > today ? undefined : foodLog.totals(member.id, date).energy_kcal;
      return {
        date,
        target_kcal: target,
        actual_kcal: actual ? Math.round(actual) : null,
        in_progress: date === today,
        logging_state: actual ? 'recorded' : 'not_recorded',
      };
    });
    // Today is left out, since its total can still grow.
    const over = series.filter(({ date, actual_kcal }) => date < today && (date >= registered || actual_kcal !== null));
    const logged = over.filter(({ actual_kcal }) => actual_kcal !== null);
    // Without a target no day is comparable, and the empty list makes the adherence and the
    // average null instead of 0 and NaN.
    const differences = target === null ? [] : logged.map(({ actual_kcal }) => actual_kcal! - target);
    // Allows 20 percent either way, limits included: a target of 2000 accepts 1600 to 2400. Runs
    // only for entries of `differences`, so `target` isn't null here.
    const isNear = (difference: number) => Math.abs(difference) <= target! * 0.2;
    return {
      logged_days: logged.length,
      elapsed_days: over.length,
      adherent_days: differences.length > 0 ? differences.filter(isNear).length : null,
      comparable_days: differences.length,
      average_difference_kcal:
        differences.length > 0
          ? Math.round(differences.reduce((sum, difference) => sum + difference, 0) / differences.length)
          : null,
      series,
    };
  }

  function training() {
    const sessions = cycles.sessions(member.id).filter(({ scheduled_date }) => isWithin(scheduled_date));
    // A completed or skipped session is due whatever its date, an open one only from the day
    // after. Completed sessions are therefore all due, which keeps the percentage at 100 or below.
    const isDue = ({ state, scheduled_date }: (typeof sessions)[number]) => state !== 'open' || scheduled_date < today;
    const completed = sessions.filter(({ state }) => state === 'completed');
    const due = sessions.filter(isDue);
    // A period can start in the middle of a week. A start on Wednesday 12 February gives a first
    // week from Saturday the 8th, and up to 7 March its 28 days make 4 weeks. Sessions before
    // `start` are still not counted, since `sessions` is already filtered.
    const firstWeek = addDays(start, -korvantaWeekdayFromIsoDate(start));
    const weeks = Array.from({ length: Math.ceil((daysBetween(firstWeek, end) + 1) / 7) }, (_, index) => {
      const start_date = addDays(firstWeek, index * 7);
      const isInWeek = ({ scheduled_date }: { scheduled_date: string }) =>
        scheduled_date >= start_date && scheduled_date < addDays(start_date, 7);
      return {
        start_date,
        planned: sessions.filter(isInWeek).length,
        completed: completed.filter(isInWeek).length,
      };
    });
    return {
      planned_sessions: sessions.length,
      due_sessions: due.length,
      completed_sessions: completed.length,
      skipped_sessions: sessions.filter(({ state }) => state === 'skipped').length,
      rescheduled_sessions: sessions.filter(({ isMoved }) => isMoved).length,
      overdue_sessions: sessions.filter(({ state, scheduled_date }) => state === 'open' && scheduled_date < today)
        .length,
      adherence_percent: due.length > 0 ? Math.round((completed.length / due.length) * 100) : null,
      weeks,
      self_reported_cycle_progress: cycle?.feedback?.strength_progress ?? null,
    };
  }

  function trend(field: Exclude<keyof Measurement, 'measured_at'>, unit: string) {
    const points = profile.measurements
      .filter((measured) => measured[field] !== null && isWithin(dateAt(Date.parse(measured.measured_at), timezone)))
      .map((measured) => ({ recorded_at: measured.measured_at, value: measured[field]!, source: 'manual' }));
    // Searches all measurements, not just those of the period, so there can be a latest value
    // while `points` is empty.
    const latest = profile.measurements.findLast((measured) => measured[field] !== null)?.[field] ?? null;
    // Relies on measurements being stored oldest first.
    const [first, last] = [points[0], points.at(-1)];
    return {
      unit,
      points,
      start_value: first?.value ?? null,
      latest_value: latest,
      delta: first && last && points.length > 1 ? tenth(last.value - first.value) : null,
      legacy_coverage: 'changed_values_only',
    };
  }

  // Week 1 of a cycle that starts on 12 February ends on the 18th, 7 - 1 days later. Without a
  // cycle there are no check-ins, so `cycle!` isn't reached.
  const recovery = [...(cycle?.checkIns.values() ?? [])]
    .map(({ week_number, recovery_rating, perceived_difficulty }) => ({
      // The last day of the check-in's week, but never a future date.
      recorded_at: [addDays(cycle!.startDate, week_number * 7 - 1), today].toSorted()[0]!,
      recovery: recovery_rating,
      difficulty: perceived_difficulty,
    }))
    .filter(({ recorded_at }) => isWithin(recorded_at));

  const bodies = context.shared(openBodySessions);
  // Takes the first session with an analysis, in the order of `sessions`. If there is none,
  // `body_analysis` is undefined and missing from the JSON.
  const analysed = bodies.sessions(member.id).find((session) => bodies.analysis(session));
  return {
    context: {
      today,
      timezone,
      preset,
      week_number: cycles.current(member.id)?.current_week ?? null,
      range_clipped: start !== wantedStart,
      nutrition_enabled: hasNutrition,
      training_enabled: hasTraining,
    },
    nutrition: hasNutrition ? nutrition() : null,
    training: hasTraining ? training() : null,
    body_measurements: Object.fromEntries(metrics.map(([metric, field, unit]) => [metric, trend(field, unit)])),
    recovery: hasTraining ? recovery : [],
    body_analysis: analysed && {
      latest_at: new Date(analysed.createdAt).toISOString(),
      latest_status: bodies.analysis(analysed)?.status,
    },
    insights: [],
  };
}
