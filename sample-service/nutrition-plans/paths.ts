import { type Subject } from '../serviceContext';
import { planPaths } from './planPaths';
import { nutritionReviewPaths } from './reviewPaths';

export const nutritionPlanPaths: Subject = (context) => {
  planPaths(context);
  nutritionReviewPaths(context);
};
