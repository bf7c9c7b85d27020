import { keepPreviousData, useMutation } from '@tanstack/react-query';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Notice } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { type NutritionPlan, type NutritionPlanDay } from '../plans/nutritionPlanRecords';
import { formatNutritionPlanMoney, nutritionPlanErrorMessage } from '../plans/nutritionPlanRules';
import { useEditPlan, useNutritionPlanApi, useRefreshPlans } from '../plans/planQueries';
import { createNutritionPlanActionsApi } from './mealActionsApi';
import { NutritionMealCard } from './NutritionMealCard';

type NutritionDayCardProps = {
  planId: string;
  day: NutritionPlanDay;
  historical: boolean;
  /** Why nothing can be changed now; null when it can. */
  obstacle: string | null;
  onPlanEdited: (plan: NutritionPlan, editedPlanId: string) => void;
};

/** One day of the plan. Stands in a card, whose whole width the meals take. */
export function NutritionDayCard({ planId, day, historical, obstacle, onPlanEdited }: NutritionDayCardProps) {
  const feedback = useMealFeedback(planId, !historical);
  const regeneration = useRegenerateDay(onPlanEdited);
  // Another day may have come to be shown since.
  const isOfThisDay = regeneration.variables?.dayIndex === day.day_index;
  const canRegenerate = obstacle === null && day.meals.some(({ is_locked }) => !is_locked);
  return (
    <>
      <DayFigures day={day} />
      {canRegenerate && (
        <Button
          disabled={regeneration.isPending && !isOfThisDay}
          label="بازسازی وعده‌های باز این روز"
          loading={regeneration.isPending && isOfThisDay}
          onPress={() => regeneration.mutate({ planId, dayIndex: day.day_index })}
          variant="secondary"
        />
      )}
      {regeneration.isError && isOfThisDay && (
        <Notice compact message={nutritionPlanErrorMessage(regeneration.error)} variant="danger" />
      )}
      <View style={styles.meals}>
        {day.meals.map((meal) => (
          <NutritionMealCard
            key={meal.id}
            feedbackType={feedback[meal.id]}
            meal={meal}
            obstacle={obstacle}
            onPlanEdited={onPlanEdited}
            planId={planId}
          />
        ))}
      </View>
    </>
  );
}

function useMealFeedback(planId: string, enabled: boolean) {
  const api = useApi(createNutritionPlanActionsApi);
  const { data } = useQuery({
    queryKey: nutritionKeys.mealFeedback(planId),
    queryFn: () => api.getFeedback(planId),
    enabled,
    // An edit gives the plan another id, and most of its meals stay.
    placeholderData: keepPreviousData,
  });
  return data?.feedback ?? {};
}

function useRegenerateDay(onPlanEdited: NutritionDayCardProps['onPlanEdited']) {
  const api = useNutritionPlanApi();
  const editPlan = useEditPlan();
  const refreshPlans = useRefreshPlans();
  return useMutation({
    mutationFn: ({ planId, dayIndex }: { planId: string; dayIndex: number }) =>
      editPlan(() => api.partialRegenerate(planId, [dayIndex])),
    onSuccess: (plan, { planId }) => onPlanEdited(plan, planId),
    onError: refreshPlans,
  });
}

function DayFigures({ day: { nutrient_totals: totals, cost_irr } }: { day: NutritionPlanDay }) {
  const amount = (code: string, unit: string) => figureText(totals[code] ?? 0, { maximumFractionDigits: 2, unit });
  const figures = [
    { label: 'جمع روز', value: amount('energy_kcal', 'kcal') },
    { label: 'هزینه', value: formatNutritionPlanMoney(cost_irr) },
    { label: 'پروتئین', value: amount('protein_g', 'g') },
    { label: 'کربوهیدرات', value: amount('carbohydrate_g', 'g') },
  ];
  return (
    <CellRows
      cells={figures.map(({ label, value }) => (
        <View key={label} accessible>
          <Text style={textStyles.figure}>{value}</Text>
          <Text style={textStyles.label}>{label}</Text>
        </View>
      ))}
      columns={2}
      fontSize={textStyles.figure.fontSize}
      gap={spacing[3]}
      inset={0}
      texts={figures.map(({ label }) => label)}
    />
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  meals: {
    borderBottomColor: colors.line,
    borderBottomWidth: 1,
    marginHorizontal: -spacing[4],
    marginTop: spacing[2],
  },
});
