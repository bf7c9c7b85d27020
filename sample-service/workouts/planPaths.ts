/*
 * Lets members generate, read, download and delete their workout plans, and shows today's program
 * timeline. The plan service finds the plans and decides who may see them; JSON reads of a plan
 * then pass through `cycles.withReplacements`.
 */
import { z } from 'zod';
import { timeZone } from '../fields';
import { conflict, notFound } from '../problem';
import { readQuery } from '../requests';
import { type Subject } from '../serviceContext';
import { onceForEachKey, sendFile } from '../uploads';
import { planRecord } from './planCases';
import { workoutPlanPdf } from './planPdf';
import { programTimeline } from './programTimeline';
import { openWorkoutCycles } from './workoutCycles';
import { openWorkoutPlans } from './workoutPlans';

const timelineQuery = z.strictObject({ timezone: timeZone });

/** The member's workout plans and today's program timeline. */
export const planPaths: Subject = (context) => {
  const { api, signedIn } = context;
  const plans = context.shared(openWorkoutPlans);
  const cycles = context.shared(openWorkoutCycles);

  // `onceForEachKey` runs before the handler, so a repeated request with the same key gets the
  // first plan again instead of generating another.
  api.post('/workout-plans/generate', signedIn, onceForEachKey(), (c) =>
    c.json({ plan: planRecord(plans.generate(c.var.person)), notice_code: null }, 201),
  );

  api.get('/ai/connectivity', signedIn, (c) => c.json({ network_unavailable: false }));

  // `active` and `history` must be registered before `/:id`, which would otherwise take them as
  // plan ids.
  api.get('/workout-plans/active', signedIn, (c) => {
    const plan = plans.active(c.var.person.id);
    if (!plan) throw notFound('An active plan', 'WORKOUT_ACTIVE_PLAN_NOT_FOUND');
    return c.json(cycles.withReplacements(plan));
  });

  // `map` calls `withReplacements` detached and with the index as a second argument, so that
  // function must neither use `this` nor gain an optional second parameter.
  api.get('/workout-plans/history', signedIn, (c) =>
    c.json(plans.history(c.var.person.id).map(cycles.withReplacements)),
  );

  api.get('/workout-plans/:id', signedIn, (c) =>
    c.json(cycles.withReplacements(plans.planOf(c.var.person, c.req.param('id')))),
  );

  api.get('/workout-plans/:id/pdf', signedIn, async (c) => {
    const plan = plans.planOf(c.var.person, c.req.param('id'));
    // Checked after `planOf`, so a plan that the member may not see is reported as not found,
    // whether or not it is empty.
    if (plan.days.length === 0) throw conflict('An empty plan has no pages.', 'WORKOUT_PDF_UNAVAILABLE');
    const bytes = await workoutPlanPdf(plan, c.var.person.name ?? 'عضو کروانتا');
    return sendFile(c, { bytes, contentType: 'application/pdf', fileName: 'برنامه تمرینی.pdf' });
  });

  api.delete('/workout-plans/:id', signedIn, (c) => {
    plans.remove(c.var.person, c.req.param('id'));
    return c.body(null, 204);
  });

  // The time zone is required because it decides which date counts as today.
  api.get('/program-timeline/today', signedIn, (c) =>
    c.json(programTimeline(context, c.var.person.id, readQuery(c, timelineQuery).timezone)),
  );
};
