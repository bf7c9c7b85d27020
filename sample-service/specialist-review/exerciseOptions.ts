import { openProfiles } from '../profile-onboarding/profiles';
import { type ServiceContext } from '../serviceContext';
import { type Exercise, hasEquipmentFor, openExercises } from '../workouts/exercises';
import { type PlanCase } from '../workouts/planCases';

/** What the coach may put into a plan: whatever the member has the equipment for. */
export function exerciseOptions(context: ServiceContext, { member }: PlanCase): Exercise[] {
  const training = context.shared(openProfiles).of(member).training;
  return context
    .shared(openExercises)
    .all()
    .filter((exercise) => exercise.content_type === 'exercise' && (!training || hasEquipmentFor(exercise, training)));
}

/** All exercises that a draft may hold: the options, and what the generated plan has anyway. */
export function allowedExercises(context: ServiceContext, plan: PlanCase): Map<string, Exercise> {
  const exercises = context.shared(openExercises);
  const planned = plan.generated.flatMap((day) =>
    day.exercises.flatMap(({ exercise }) => exercises.byId(exercise.id) ?? []),
  );
  return new Map([...exerciseOptions(context, plan), ...planned].map((exercise) => [exercise.id, exercise]));
}
