/*
 * Derives the execution guidance for a whole plan from its exercises and lists it in a card that
 * can be opened, with the title, language and direction chosen together.
 */
import { Text, View } from 'react-native';
import { workoutExecutionGuidance } from '@/core/workouts/workoutGuidance';
import { DisclosureCard } from '@/design';
import { getTextDirectionStyle, languageForDirection, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { type WorkoutPlan } from './workoutPlanRecords';

export function WorkoutExecutionGuide({ plan }: { plan: WorkoutPlan }) {
  const language = languageForDirection();
  const direction = language === 'en' ? 'ltr' : 'rtl';
  // Follows the order of the days. An exercise planned on two days is in the list twice, and a
  // plan without days gives an empty list.
  const exercises = plan.days.flatMap((day) => day.exercises);
  return (
    <View testID="workout-execution-guide">
      <DisclosureCard
        direction={direction}
        title={language === 'en' ? 'Program execution guide' : 'راهنمای اجرای برنامه'}
      >
        {workoutExecutionGuidance(exercises, language).map((line) => (
          <Text key={line} style={[textStyles.text, getTextDirectionStyle(direction)]}>
            {withDirectionMark(line, direction)}
          </Text>
        ))}
      </DisclosureCard>
    </View>
  );
}
