// Unused in the app, but part of the public names of `@/core`.
export { formatWorkoutPrescription } from './plans/workoutPlanRules';
export { programTimelinePresentation } from './timeline/programTimelinePresentation';
