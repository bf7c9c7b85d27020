/*
 * Plugs a lookup of a member's nutrition by date into the shared timeline parts, then registers
 * the nutrition plan routes.
 */
import { type Subject } from '../serviceContext';
import { openTimelineParts } from '../workouts/programTimeline';
import { planPaths } from './planPaths';
import { nutritionOn } from './timeline';

export const nutritionPlanPaths: Subject = (context) => {
  context.shared(openTimelineParts).nutrition = (memberId, date) => nutritionOn(context, memberId, date);
  planPaths(context);
};
