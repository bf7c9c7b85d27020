import { programTimelineNutritionPresentation } from '@/workouts/timeline/programTimelinePresentation';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';

/** The plan's current state and current day, from the timeline. */
export function nutritionTimelinePresentation(nutrition: ProgramTimelineNutrition | null | undefined) {
  const { absoluteDayNumber, selectedDayIndex, state } = programTimelineNutritionPresentation(nutrition);
  return { absoluteDayNumber, selectedDayIndex, state };
}
