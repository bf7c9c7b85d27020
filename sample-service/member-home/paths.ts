/*
 * Registers the support routes and serves the progress overview of the signed-in member. The query
 * goes through `period`, and a request without one gets the current week in Tehran time.
 */
import { z } from 'zod';
import { timeZone } from '../fields';
import { readQuery } from '../requests';
import { type Subject } from '../serviceContext';
import { progressOverview } from './progress';
import { supportPaths } from './supportPaths';

const period = z.strictObject({
  preset: z.enum(['week', 'four_weeks', 'current_program']).optional(),
  timezone: timeZone.optional(),
});

export const memberHomePaths: Subject = (context) => {
  supportPaths(context);

  context.api.get('/progress/overview', context.signedIn, (c) => {
    const { preset = 'week', timezone = 'Asia/Tehran' } = readQuery(c, period);
    return c.json(progressOverview(context, c.var.person, preset, timezone));
  });
};
