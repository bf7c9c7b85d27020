import { openProfiles } from '../profile-onboarding/profiles';
import { type ServiceContext } from '../serviceContext';
import { type Exercise, hasEquipmentFor, openExercises } from '../workouts/exercises';
import { type PlanCase } from '../workouts/planCases';

/** The exercises that the coach may add to a plan: those that the member has the equipment for. */
export function exerciseOptions(context: ServiceContext, { member }: PlanCase): Exercise[] {
  const training = context.shared(openProfiles).of(member).training;
  return context
    .shared(openExercises)
    .all()
    .filter((exercise) => exercise.content_type === 'exercise' && (!training || hasEquipmentFor(exercise, training)));
}

/** All exercises that a draft may contain: the options and those of the generated plan. */
export function allowedExercises(context: ServiceContext, plan: PlanCase): Map<string, Exercise> {
  const exercises = context.shared(openExercises);
  const planned = plan.generated.flatMap((day) =>
    day.exercises.flatMap(({ exercise }) => exercises.byId(exercise.id) ?? []),
  );
  return new Map([...exerciseOptions(context, plan), ...planned].map((exercise) => [exercise.id, exercise]));
}
