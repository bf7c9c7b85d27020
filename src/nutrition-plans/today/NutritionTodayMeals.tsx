/*
 * Finds the day of the active plan that applies today and lists its meals with their energy. The
 * timeline's day index has priority, and the calendar date serves only if there is no index. Each
 * meal becomes a row named after its slot, and the link in the header leads to the food log.
 */
import { useRouter } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { Card, LabelValueRow, TextLink } from '@/design';
import { localIsoDate } from '@/core/calendar/tehranTime';
import { getRowDirectionStyle } from '@/design/text/direction';
import { figureText } from '@/design/text/figureText';
import { formatPersianNumber } from '@/design/text/persianNumber';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type ProgramTimelineNutrition } from '@/workouts/timeline/programTimelineRecords';
import { type NutritionPlan, type NutritionPlanMeal } from '../plans/nutritionPlanRecords';

type NutritionTodayMealsProps = {
  /** The active plan. */
  plan: NutritionPlan | null;
  timeline: ProgramTimelineNutrition | null | undefined;
};

/** Today's meals in the active plan; renders nothing if the plan has no day for today. */
export function NutritionTodayMeals({ plan, timeline }: NutritionTodayMealsProps) {
  const router = useRouter();
  const today = timeline?.effective_today;
  const dayIndex = today?.pattern_day_index ?? null;
  // Prefers the number given for today over the timeline's general one. If both are missing, the
  // header leaves the line out.
  const dayNumber = today?.absolute_day_number ?? timeline?.absolute_day_number ?? null;
  const date = localIsoDate();
  // ISO dates start with the year and have a fixed width, so comparing them as text orders them by
  // time. A plan that starts today, or has no start date, isn't before its start.
  const isBeforeStart = Boolean(plan?.start_date && plan.start_date > date);
  // The index is compared with null because 0 is a valid day. The start date matters only when
  // matching by date.
  const day = plan?.days.find(({ day_index, plan_date }) =>
    dayIndex === null ? plan_date === date && !isBeforeStart : day_index === dayIndex,
  );
  // Also covers a missing plan, for which the search gives undefined.
  if (!day) return null;
  return (
    <Card accessibilityLabel="وعده‌های امروز">
      <View style={[styles.header, getRowDirectionStyle()]}>
        <View style={styles.titles}>
          <Text accessibilityRole="header" aria-level={2} style={textStyles.sectionTitle}>
            وعده‌های امروز
          </Text>
          {dayNumber !== null && <Text style={textStyles.eyebrow}>روز {formatPersianNumber(dayNumber)} برنامه</Text>}
        </View>
        <TextLink label="ثبت وعده" onPress={() => router.push('/member/nutrition-tracking')} />
      </View>
      {day.meals.map((meal, index) => (
        <MealRow key={meal.id} meal={meal} showDivider={index > 0} />
      ))}
    </Card>
  );
}

function MealRow({ meal, showDivider }: { meal: NutritionPlanMeal; showDivider: boolean }) {
  return (
    <LabelValueRow
      divided={showDivider}
      label={mealSlotName(meal)}
      value={figureText(meal.nutrient_totals.energy_kcal, { maximumFractionDigits: 1, unit: 'کیلوکالری' })}
    />
  );
}

/**
 * The order matters: slot_index picks the name, with 0 for breakfast.
 */
const mainMeals = ['صبحانه', 'ناهار', 'شام'];

/** The name of the meal's slot, such as «صبحانه». */
function mealSlotName({ slot_role, slot_index }: Pick<NutritionPlanMeal, 'slot_role' | 'slot_index'>): string {
  if (slot_role === 'free_meal') return 'وعده آزاد';
  if (slot_role === 'post_workout') return 'پس از تمرین';
  // Slots count from 0 but are shown from 1, so the first snack gets the number ۱.
  const number = formatPersianNumber(slot_index + 1);
  if (slot_role === 'snack') return `میان‌وعده ${number}`;
  // Index 2 gives «شام»; index 3 lies past the list and gives «وعده ۴».
  return mainMeals[slot_index] ?? `وعده ${number}`;
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  header: { alignItems: 'center', gap: spacing[3], justifyContent: 'space-between', marginBottom: spacing[2] },
  titles: { flexShrink: 1 },
});
