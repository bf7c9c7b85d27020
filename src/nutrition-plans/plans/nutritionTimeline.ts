import { programTimelineNutritionPresentation } from '@/workouts/timeline/programTimelinePresentation';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';

/** The member's position in the plan today. */
export function nutritionTimelinePresentation(nutrition: ProgramTimelineNutrition | null | undefined) {
  const { absoluteDayNumber, selectedDayIndex, state } = programTimelineNutritionPresentation(nutrition);
  return { absoluteDayNumber, selectedDayIndex, state };
}
