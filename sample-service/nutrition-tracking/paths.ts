/*
 * Registers the four groups of nutrition routes one after another, handing the same context to
 * each of them.
 */
import { type Subject } from '../serviceContext';
import { cataloguePaths } from './cataloguePaths';
import { clinicalPaths } from './clinicalPaths';
import { progressReviewPaths } from './progressReviewPaths';
import { trackingPaths } from './trackingPaths';

export const nutritionTrackingPaths: Subject = (context) => {
  cataloguePaths(context);
  trackingPaths(context);
  clinicalPaths(context);
  progressReviewPaths(context);
};
