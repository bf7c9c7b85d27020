import { keepPreviousData } from '@tanstack/react-query';
import { Fragment, use, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Outcome } from '@/design';
import { showInView } from '@/design/accessibility/showInView';
import { CellRows } from '@/design/components/CellRows';
import { PageScroller } from '@/design/components/pageScroller';
import { figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useApi } from '@/session/useApi';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { type NutritionPlan, type NutritionPlanDay } from '../plans/nutritionPlanRecords';
import { formatNutritionPlanMoney } from '../plans/planMoney';
import { PlanFailure } from '../plans/PlanFailure';
import { isReviewOpen } from '../plans/planStatus';
import { useNutritionPlanApi } from '../plans/planQueries';
import { useEditPlan } from './useEditPlan';
import { createNutritionPlanActionsApi } from './mealActionsApi';
import { NutritionMealCard } from './NutritionMealCard';

type NutritionDayCardProps = {
  plan: NutritionPlan;
  day: NutritionPlanDay;
  historical: boolean;
  /** Why the meals can't be changed now; null if they can. */
  obstacle: string | null;
};

/** One day of the plan. Render it inside a card: the meals extend to the card's edges. */
export function NutritionDayCard({ plan, day, historical, obstacle }: NutritionDayCardProps) {
  const { day_index: dayIndex, meals } = day;
  const feedback = useMealFeedback(plan.id, !historical);
  const api = useNutritionPlanApi();
  const { isBusy, outcome, run, running } = useEditPlan();
  const canRegenerate = obstacle === null && meals.some(({ is_locked }) => !is_locked);
  // Shows the outcome only on the day that was regenerated: the member may have selected another one.
  const isOfThisDay = outcome?.input.edit.kind === 'day' && outcome.input.edit.dayIndex === dayIndex;
  const [removal, setRemoval] = useState<{ revisionId: string; dayIndex: number; index: number } | null>(null);
  const gap = removal?.revisionId === plan.id && removal.dayIndex === dayIndex ? removal.index : null;
  // This message replaces the removed meal on screen, and takes over its focus.
  const removed = <Outcome key="removed" compact message={removalText(plan)} variant="success" />;
  const scroller = use(PageScroller);
  const replaced = useRef<View>(null);
  const [replacement, setReplacement] = useState<{ index: number } | null>(null);
  // After a replacement, scrolls to the top of the meal's card, where the new meal's name is.
  useEffect(() => {
    if (replacement) showInView(replaced, scroller);
  }, [replacement, scroller]);
  const [edited, setEdited] = useState<{ dayIndex: number; mealId: string } | null>(null);
  // If the edited meal is no longer in the plan, its card is gone, too. The message that the plan has changed then
  // appears above the meals.
  const isEditedMealGone = edited?.dayIndex === dayIndex && meals.every(({ id }) => id !== edited.mealId);

  function regenerate() {
    setEdited(null);
    run({ plan, edit: { kind: 'day', dayIndex }, send: () => api.partialRegenerate(plan.id, [dayIndex]) });
  }

  return (
    <>
      <DayFigures day={day} />
      {canRegenerate && (
        <Button
          disabled={isBusy}
          label="بازسازی وعده‌های باز این روز"
          loading={running !== undefined}
          onPress={regenerate}
          variant="secondary"
        />
      )}
      <PlanFailure isOutdated={isEditedMealGone} of={isOfThisDay && !isEditedMealGone ? [outcome] : []} />
      <View style={styles.meals}>
        {meals.map((meal, index) => (
          <Fragment key={meal.id || index}>
            {index === gap && removed}
            <View ref={index === replacement?.index ? replaced : undefined}>
              <NutritionMealCard
                feedbackType={feedback[meal.id]}
                meal={meal}
                obstacle={obstacle}
                onEditing={(isEditing) => setEdited(isEditing ? { dayIndex, mealId: meal.id } : null)}
                onRemoved={({ id: revisionId }) => setRemoval({ revisionId, dayIndex, index })}
                onReplaced={() => setReplacement({ index })}
                plan={plan}
              />
            </View>
          </Fragment>
        ))}
        {gap === meals.length && removed}
      </View>
    </>
  );
}

/** If the removal needs a physician's approval, the active plan keeps the meal until then. */
const removalText = (revision: NutritionPlan) =>
  isReviewOpen(revision) ? 'این وعده پس از تأیید پزشک حذف می‌شود.' : 'وعده حذف شد.';

function useMealFeedback(planId: string, enabled: boolean) {
  const api = useApi(createNutritionPlanActionsApi);
  const { data } = useQuery({
    queryKey: nutritionKeys.mealFeedback(planId),
    queryFn: () => api.getFeedback(planId),
    enabled,
    // Keeps the feedback on screen while it loads again for a new revision of the plan.
    placeholderData: keepPreviousData,
  });
  return data?.feedback ?? {};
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
