import { type Subject } from '../serviceContext';

export const workoutPaths: Subject = () => {};
