import { type Subject } from '../serviceContext';

export const nutritionTrackingPaths: Subject = () => {};
