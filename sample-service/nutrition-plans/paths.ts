import { type Subject } from '../serviceContext';

export const nutritionPlanPaths: Subject = () => {};
