import { programTimelineNutritionPresentation } from '@/workouts/timeline/programTimelinePresentation';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';

/** Today's state and day of the plan, from the timeline. */
export function nutritionTimelinePresentation(nutrition: ProgramTimelineNutrition | null | undefined) {
  const { absoluteDayNumber, selectedDayIndex, state } = programTimelineNutritionPresentation(nutrition);
  return { absoluteDayNumber, selectedDayIndex, state };
}
