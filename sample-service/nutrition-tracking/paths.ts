import { type Subject } from '../serviceContext';
import { cataloguePaths } from './cataloguePaths';
import { clinicalPaths } from './clinicalPaths';
import { trackingPaths } from './trackingPaths';

export const nutritionTrackingPaths: Subject = (context) => {
  cataloguePaths(context);
  trackingPaths(context);
  clinicalPaths(context);
};
