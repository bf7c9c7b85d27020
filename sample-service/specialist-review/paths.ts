/*
 * Registers the coach, physician and clinical routes, all on the same context.
 */
import { type Subject } from '../serviceContext';
import { clinicalPaths } from './clinicalPaths';
import { coachPaths } from './coachPaths';
import { physicianPaths } from './physicianPaths';

export const specialistReviewPaths: Subject = (context) => {
  coachPaths(context);
  physicianPaths(context);
  clinicalPaths(context);
};
