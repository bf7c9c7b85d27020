// Nothing in the app calls these; others rely on their names.
export { formatWorkoutPrescription } from './plans/workoutPlanRules';
export { programTimelinePresentation } from './timeline/programTimelinePresentation';
