/*
 * Registers the workout routes by handing the same context to the four route modules in turn.
 */
import { type Subject } from '../serviceContext';
import { cyclePaths } from './cyclePaths';
import { exercisePaths } from './exercisePaths';
import { planPaths } from './planPaths';
import { reviewPaths } from './reviewPaths';

export const workoutPaths: Subject = (context) => {
  exercisePaths(context);
  planPaths(context);
  reviewPaths(context);
  cyclePaths(context);
};
