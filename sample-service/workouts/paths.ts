import { type Subject } from '../serviceContext';
import { exercisePaths } from './exercisePaths';

export const workoutPaths: Subject = (context) => {
  exercisePaths(context);
};
