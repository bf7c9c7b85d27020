/*
 * Lets a signed-in member start a workout cycle, read it, act on its sessions, and store
 * check-ins, feedback and exercise replacements. The handlers take the person from the request
 * context, check the shape of the body with a strict schema and pass the result to the shared
 * cycle service. Rules that depend on the state of the cycle, such as whether a session may still
 * be finished, are left to that service. Apart from the start, the routes address the current
 * cycle, so no cycle id travels in the URL.
 */
import { z } from 'zod';
import { date, text, timeZone, uuid } from '../fields';
import { readBody } from '../requests';
import { notFound } from '../problem';
import { type Subject } from '../serviceContext';
import { openWorkoutCycles } from './workoutCycles';

const CURRENT = '/workout-cycles/current';

const start = z.strictObject({ start_date: date, timezone: timeZone, workout_plan_id: uuid });

const otherDate = z.strictObject({ scheduled_date: date });

const difficulty = z.enum(['too_easy', 'easy', 'appropriate', 'hard', 'too_hard']);
const recovery = z.enum(['good', 'average', 'poor']);
const progress = z.enum(['declined', 'unchanged', 'improved']);

/**
 * The schema doesn't link `has_pain_or_limitation` to `pain_follow_up`: true with a null follow-up
 * passes here and has to be refused by `saveCheckIn`. Whatever note gets through the length limit
 * is turned into null, so no note text reaches the service.
 */
const checkIn = z.strictObject({
  sessions_completed: z.int().min(0).max(7),
  perceived_difficulty: difficulty,
  recovery_rating: recovery,
  has_pain_or_limitation: z.boolean(),
  pain_follow_up: z
    .strictObject({ workout_plan_exercise_id: uuid, note_optional: text({ max: 500 }).nullable() })
    .nullable(),
  note_optional: text({ max: 0 })
    .nullable()
    .transform(() => null),
});

/**
 * Null stands for "no answer". The key itself must still be sent, because `nullable` doesn't make
 * it optional.
 */
const feedbackText = text({ max: 4000 }).nullable();

const feedback = z.strictObject({
  overall_difficulty: difficulty,
  overall_recovery: recovery,
  overall_satisfaction: z.enum(['very_dissatisfied', 'dissatisfied', 'neutral', 'satisfied', 'very_satisfied']),
  strength_progress: progress,
  muscle_progress: progress,
  endurance_progress: progress,
  energy_progress: progress,
  performance_changes: feedbackText,
  pain_or_limitation_feedback: feedbackText,
  note_optional: feedbackText,
});

const replacement = z.strictObject({
  workout_plan_exercise_id: uuid,
  replacement_exercise_id: uuid,
  reason: z.enum([
    'equipment_unavailable',
    'uncomfortable',
    'pain_or_discomfort',
    'temporary_unavailable',
    'dislike',
    'other',
  ]),
  scope: z.enum(['this_time', 'persistent']),
});

/** The cycle of the active plan: its sessions, check-ins and feedback. */
export const cyclePaths: Subject = (context) => {
  const { api, signedIn } = context;
  // `planPaths` asks `context.shared` for the same opener, so that a cycle started here is also
  // the one that the plan and timeline routes read.
  const cycles = context.shared(openWorkoutCycles);

  api.get(CURRENT, signedIn, (c) => {
    const cycle = cycles.current(c.var.person.id);
    if (!cycle) throw notFound('A cycle', 'WORKOUT_ACTIVE_CYCLE_NOT_FOUND');
    return c.json(cycle);
  });

  // The body is awaited while the arguments are evaluated, so `cycles.start` doesn't run if
  // validation throws.
  api.post('/workout-cycles/start', signedIn, async (c) =>
    c.json(cycles.start(c.var.person.id, await readBody(c, start, 'WORKOUT_CYCLE_INPUT_INVALID')), 201),
  );

  // Completing and skipping differ only in the outcome given to `finish`. The id isn't checked for
  // its format, so an arbitrary one such as `none` ends as a session that is not found.
  api.post(`${CURRENT}/sessions/:id/complete`, signedIn, (c) => {
    cycles.finish(c.var.person.id, c.req.param('id'), 'completed');
    return c.body(null, 204);
  });
  api.post(`${CURRENT}/sessions/:id/skip`, signedIn, (c) => {
    cycles.finish(c.var.person.id, c.req.param('id'), 'skipped');
    return c.body(null, 204);
  });
  api.post(`${CURRENT}/sessions/:id/reschedule`, signedIn, async (c) => {
    // The body is checked before the session is looked up, so a bad date is reported even for an
    // unknown session.
    const { scheduled_date } = await readBody(c, otherDate, 'WORKOUT_CYCLE_INPUT_INVALID');
    cycles.reschedule(c.var.person.id, c.req.param('id'), scheduled_date);
    return c.body(null, 204);
  });

  api.get(`${CURRENT}/weekly-check-in`, signedIn, (c) => c.json(cycles.checkIn(c.var.person.id)));
  api.put(`${CURRENT}/weekly-check-in`, signedIn, async (c) =>
    c.json(cycles.saveCheckIn(c.var.person.id, await readBody(c, checkIn, 'WORKOUT_CHECKIN_INVALID'))),
  );

  api.get(`${CURRENT}/completion-feedback`, signedIn, (c) => c.json(cycles.feedback(c.var.person.id)));
  api.put(`${CURRENT}/completion-feedback`, signedIn, async (c) =>
    c.json(cycles.saveFeedback(c.var.person.id, await readBody(c, feedback))),
  );

  api.post(`${CURRENT}/replacements`, signedIn, async (c) => {
    cycles.replace(c.var.person.id, await readBody(c, replacement));
    return c.body(null, 204);
  });
};
