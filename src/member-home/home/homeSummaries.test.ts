/*
 * Checks the calculations behind the home tab without rendering it: summaries, calorie target,
 * progress, column limits and greeting. The fixtures hold just a few fields and are cast to the
 * full record types, so the compiler won't notice if a function starts to read a field that they
 * lack. The possible calorie targets all have different values, so a result shows which source it
 * came from.
 */
import { type DailyTrackingRecord } from '@/food-log/dailyTrackingRecords';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type NutritionEstimate } from '@/nutrition-plans/targets/nutritionTargetRecords';
import { type ProgramTimelineSession } from '@/workouts/timeline/programTimelineRecords';
import { greetingName } from './greeting';
import { getHomeHeroLayout, getQuickActionColumns } from './homeLayout';
import { homeWorkoutSummary, nutritionSummary } from './homeSummaries';
import { clampNutritionProgress, nutritionIntakeToTargetRatio, nutritionProgressTone } from './nutritionRatios';

const TODAY = '2026-12-25';

const plan = { days: [{ plan_date: TODAY, nutrient_totals: { energy_kcal: 1900 } }] } as unknown as NutritionPlan;
/**
 * `preferred` is null, so the goal has to come from `minimum`. The different value in `tdee` would
 * reveal a mix-up of the two.
 */
const estimate = {
  targets: {
    goal_calories: { preferred: null, minimum: 1700, unit: 'kcal/day' },
    tdee: { preferred: 2300, unit: 'kcal/day' },
  },
} as unknown as NutritionEstimate;
/**
 * By default there is one entry, and an empty object is enough. The tests expect its energy to
 * count even though `data_status` is 'insufficient'.
 */
const logged = (energy_kcal: number, entries: unknown[] = [{}]) =>
  ({
    entries,
    data_status: 'insufficient',
    actual_totals: { energy_kcal, protein_g: 0 },
  }) as unknown as DailyTrackingRecord;

test('an unknown workout state has no summary instead of counting as completed', () => {
  expect(homeWorkoutSummary({ state: 'paused_by_coach' })).toBeNull();
  // A known state as a counterpart; otherwise a function that returned null for everything would
  // pass.
  expect(homeWorkoutSummary({ state: 'cycle_completed' })?.state).toBe('completed');
});

test('a legacy cycle has no next session', () => {
  const next_session = { id: 'next' } as ProgramTimelineSession;
  expect(homeWorkoutSummary({ state: 'rest_day', next_session })?.nextSession).toBe(next_session);
  expect(homeWorkoutSummary({ state: 'legacy_cycle', next_session })?.nextSession).toBeNull();
});

// The rows follow the order of the sources in `nutritionSummary`. In the last one, the timeline
// has totals but no energy, so the plan's 1900 is passed over and the estimate's 1700 is used.
test.each([
  ['the effective day of the timeline', { effective_today: { nutrient_totals: { energy_kcal: 2000 } } }, 2000],
  ['the timeline of an active plan', { state: 'active', nutrient_totals: { energy_kcal: 2100 } }, 2100],
  ["the plan's own day if it has not begun", { state: 'ready_to_start', nutrient_totals: { energy_kcal: 2100 } }, 1900],
  ['the estimate if the day has no energy value', { effective_today: { nutrient_totals: { protein_g: 90 } } }, 1700],
])('the calorie target comes from %s', (_, timeline, target) => {
  // The spread comes last, so a row's own `state`, such as 'ready_to_start', replaces 'active'.
  const { targetCalories } = nutritionSummary(plan, estimate, null, TODAY, { state: 'active', ...timeline });
  expect(targetCalories).toBe(target);
});

test('the calories eaten may exceed the target, and are unknown until something is logged', () => {
  const summary = nutritionSummary(plan, estimate, logged(2850), TODAY);
  // 2850 / 1900 = 1.5. The logged 0 g of protein stays 0, while fat, which the record lacks,
  // becomes null.
  expect(summary).toMatchObject({ consumedCalories: 2850, protein: 0, fat: null, progress: 1.5 });
  expect(nutritionProgressTone(summary.progress)).toBe('red');
  expect(clampNutritionProgress(summary.progress)).toBe(1);
  // Without entries, the 0 kcal in the record means unknown, not that nothing was eaten.
  expect(nutritionSummary(plan, estimate, logged(0, []), TODAY)).toMatchObject({ consumedCalories: null, progress: 0 });
  // With neither plan nor estimate there is no target to divide by, so 500 kcal still give a
  // progress of 0.
  expect(nutritionSummary(null, null, logged(500), TODAY)).toMatchObject({ targetCalories: null, progress: 0 });
});

test('progress turns blue at 60% and red at 90% of the target, and invalid values count as 0', () => {
  // Takes a value on each side of both limits, since a limit itself belongs to the higher tone.
  expect([0.59, 0.6, 0.89, 0.9, NaN].map(nutritionProgressTone)).toEqual(['green', 'blue', 'blue', 'red', 'green']);
  expect([nutritionIntakeToTargetRatio(900, 0), nutritionIntakeToTargetRatio(-1, 900)]).toEqual([0, 0]);
});

test('the hero and the quick actions are stacked on narrow screens', () => {
  expect([319, 320].map(getHomeHeroLayout)).toEqual(['stacked', 'split']);
  expect([349, 350].map(getQuickActionColumns)).toEqual([1, 2]);
});

test('a member without a name is greeted by the e-mail address, or as a friend', () => {
  const named = (display_name: string) => ({ display_name }) as Parameters<typeof greetingName>[0];
  expect(greetingName(named(' سارا '), 'sara@korvanta.example')).toBe('سارا');
  expect(greetingName(named('  '), 'sara@korvanta.example')).toBe('sara');
  // The part before the @ is empty here, so it is skipped like a missing address.
  expect(greetingName(null, '@korvanta.example')).toBe('دوست');
});
