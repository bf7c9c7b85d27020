/*
 * Checks plan generation from the member's answers to the finished days. The first three tests go
 * through the HTTP paths with `openGeneration`, which saves answers and then asks for a plan. The
 * next two call the programme functions directly to test the choice and its scoring. The last one
 * compares the exercise data with the movement data and needs no service.
 */
import { experienceLevels, homeTrainingSetups, planDurations } from '@/core/profile/profileOptions';
import { type WorkoutPlan } from '@/workouts/plans/workoutPlanRecords';
import { MINUTE } from '../days';
import { trainingAnswers } from '../lives/trainingAnswers';
import { openTestService } from '../testing/openTestService';
import exerciseData from './data/exercises.json';
import movements from './data/movements.json';
import { daysOf, programOf, suitableProgram } from './programs';

/**
 * Lets the tests look up difficulty and equipment by slug, independently of the code that chooses
 * the exercises.
 */
const exercises = new Map(exerciseData.map((exercise) => [exercise.slug, exercise]));
const EXTENDED = 'SESSION_DURATION_EXTENDED_TO_PRESERVE_CORE';

/** Returns a function that saves the answers and generates a plan, after waiting for the cooldown. */
function openGeneration() {
  const { call, signIn, wait } = openTestService();
  return async (answers: object): Promise<{ plan: WorkoutPlan; code?: string }> => {
    // Waits before the first call too, so one service can generate many plans in a row.
    wait(MINUTE);
    const token = await signIn('training');
    const saved = await call('/api/v1/profile', { method: 'PATCH', token, body: answers });
    // Checked here so that rejected answers fail at once, and not later as a plan that seems
    // wrong.
    expect(saved.status).toBe(200);
    return (await call('/api/v1/workout-plans/generate', { method: 'POST', token })).body;
  };
}

test('every plan has the days and weeks that were asked for, and nothing that its member cannot do', async () => {
  const generate = openGeneration();
  // For each level, the difficulties that must not appear in its plans.
  const beyond: Record<string, string[]> = {
    first_month: ['intermediate', 'advanced'],
    beginner: ['intermediate', 'advanced'],
    intermediate: ['advanced'],
    advanced: [],
  };
  // Problems are collected and compared once at the end, so a single run names all the failing
  // combinations.
  const faults: string[] = [];
  for (const experience_level of experienceLevels) {
    // `null` stands for the gym here; the others are setups at home.
    for (const home_training_setup of [null, ...homeTrainingSetups]) {
      const equipment = ['bodyweight', 'pull_up_bar'];
      // These are substring checks on the setup's name: `resistance_bands_available` contains
      // `resistance_bands`, so it adds the band.
      if (home_training_setup?.includes('dumbbells')) equipment.push('dumbbell');
      if (home_training_setup?.includes('resistance_bands')) equipment.push('resistance_band');
      const isImpossible = (slug: string) => {
        const { difficulty, equipment: needed } = exercises.get(slug)!;
        // Nothing is missing at the gym, so only the difficulty can rule an exercise out there.
        const isMissing = home_training_setup !== null && needed.some((item) => !equipment.includes(item));
        return isMissing || beyond[experience_level]!.includes(difficulty);
      };
      for (const training_days_per_week of [2, 3, 4, 5, 6]) {
        // Varies the duration without another loop: 2 to 6 days pick the entries 2, 0, 1, 2 and 0.
        const plan_duration_weeks = planDurations[training_days_per_week % 3]!;
        // Every round sends the same six answers, so none of them is left over from the round
        // before.
        const { plan, code } = await generate({
          experience_level,
          training_location: home_training_setup ? 'home' : 'gym',
          home_training_setup,
          training_days_per_week,
          preferred_weekdays: null,
          plan_duration_weeks,
        });
        const asked = `${experience_level}, ${home_training_setup ?? 'gym'}, ${training_days_per_week} days`;
        // `suitableProgram` has no programme for this combination. The response must be a refusal,
        // and the loop moves on before it reads a plan.
        if (experience_level === 'advanced' && home_training_setup === 'bodyweight_only') {
          if (code !== 'WORKOUT_GENERATION_UNSUPPORTED') faults.push(`${asked}: not refused`);
          continue;
        }
        if (plan.plan_duration_weeks !== plan_duration_weeks) faults.push(`${asked}: other weeks`);
        const numbers = plan.days.map(({ day_number }) => day_number).join();
        // Three training days must give exactly `1,2,3`, in this order.
        if (numbers !== [1, 2, 3, 4, 5, 6].slice(0, training_days_per_week).join()) faults.push(`${asked}: ${numbers}`);
        // A programme with fewer days than requested is repeated, and the repeated days still need
        // ids of their own.
        if (new Set(plan.days.map(({ id }) => id)).size !== training_days_per_week) faults.push(`${asked}: same ids`);
        for (const day of plan.days) {
          const planned = day.exercises.map(({ exercise }) => exercise.slug);
          const offered = day.exercises.flatMap(({ alternatives }) =>
            alternatives.map(({ exercise }) => exercise.slug),
          );
          const impossible = [...planned, ...offered].filter(isImpossible);
          // Reports the second occurrence of a planned exercise, and a planned one that is also
          // offered as an alternative. With a, b, a planned, the last a is at index 2 but first
          // found at 0. Two exercises may share an alternative.
          const twice = planned.filter((slug, index) => planned.indexOf(slug) !== index || offered.includes(slug));
          faults.push(...impossible.map((slug) => `${asked}: ${slug} is impossible`));
          faults.push(...twice.map((slug) => `${asked}: ${slug} twice in day ${day.day_number}`));
        }
      }
    }
  }
  expect(faults).toEqual([]);
});

test('a plan warns that its sessions are longer than requested only if they are', async () => {
  const generate = openGeneration();
  expect((await generate({ session_duration_minutes: 60 })).plan.warnings).toEqual([EXTENDED]);
  expect((await generate({ session_duration_minutes: 75 })).plan.warnings).toEqual([]);
});

test('a substitute exercise does not inherit the notes of the one that it replaces', async () => {
  // Resistance bands make the second exercise of the first day a substitute, while the first stays
  // as planned.
  const { plan } = await openGeneration()({
    training_location: 'home',
    home_training_setup: 'resistance_bands_available',
  });
  const [pushUp, raise] = plan.days[0]!.exercises;
  expect([pushUp!.exercise.slug, raise!.exercise.slug]).toEqual(['push-up', 'prone-t-raise']);
  expect([pushUp!.notes_fa, raise!.notes_fa]).toEqual([expect.any(String), null]);
});

test.each(Object.entries(trainingAnswers))('answers that suit the program %s get it unchanged', (key, training) => {
  // The number of days follows from the chosen weekdays, so the two answers can't contradict each
  // other.
  const answers = { ...training, training_days_per_week: training.preferred_weekdays.length };
  const program = programOf(key);
  // Sex adds a single point to the score, which must not be enough to change the programme.
  for (const sex of ['female', 'male']) {
    expect(suitableProgram({ ...answers, sex, fitness_goal: 'fat_loss' })?.key).toBe(key);
  }
  expect(training.plan_duration_weeks).toBe(program.plan.plan_duration_weeks);
  // The generated days hold exercise records and the programme holds plain slugs, so both sides
  // are reduced to slugs. Any substitution would show as a difference.
  expect(daysOf(program, 'plan', answers).map((day) => day.exercises.map(({ exercise }) => exercise.slug))).toEqual(
    program.plan.days.map((day) => day.exercises.map(({ exercise }) => exercise)),
  );
});

test('a glutes program is chosen only for members who prioritise glutes', () => {
  const training = trainingAnswers['gym-glutes-shape-5-days']!;
  const keyFor = (priority_muscles: string[] | null, training_days_per_week: number) =>
    suitableProgram({
      ...training,
      priority_muscles,
      training_days_per_week,
      sex: 'female',
      fitness_goal: 'build_muscle',
    })?.key;
  // The 100 points for a priority programme outweigh the 4 points lost for each day of difference.
  // In the other two cases glutes are not among the priorities, which excludes the programme
  // before any scoring.
  expect(keyFor(['glutes'], 3)).toBe('gym-glutes-shape-5-days');
  expect(keyFor(['chest'], 5)).toBe('gym-push-pull-legs-6-days');
  expect(keyFor(null, 3)).toBe('gym-strength-4-days');
});

test('no exercise has a clip with equipment that it does not need', () => {
  const shown = new Map(movements.map(({ id, equipment }) => [id, equipment]));
  // Bodyweight in a clip is ignored, because it is no extra equipment. Exercises without a
  // movement have no clip to compare.
  const wrong = exerciseData.filter(
    ({ content_type, movement, equipment }) =>
      content_type === 'exercise' &&
      movement !== null &&
      shown.get(movement)!.some((item) => item !== 'bodyweight' && !(equipment as string[]).includes(item)),
  );
  expect(wrong.map(({ slug }) => slug)).toEqual([]);
});
