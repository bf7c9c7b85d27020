import { type Subject } from '../serviceContext';
import { cataloguePaths } from './cataloguePaths';

export const nutritionTrackingPaths: Subject = (context) => {
  cataloguePaths(context);
};
