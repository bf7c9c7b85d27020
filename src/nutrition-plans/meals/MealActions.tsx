/*
 * Shows the buttons for one meal and connects them to two hooks. Locking and feedback are sent at
 * once through `useMealMark`, while replacing and removing go through `useMealEdit`, which has a
 * preview step before the confirmation. The same `edit` object is handed to the sheet and the
 * dialog rendered here, so a button only has to change that state to open them. Failures from both
 * hooks meet in a single `PlanFailure`.
 */
import { StyleSheet, Text } from 'react-native';
import { AppIcon, Button } from '@/design';
import { CellRows } from '@/design/components/CellRows';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlan, type NutritionPlanMeal } from '../plans/nutritionPlanRecords';
import { PlanFailure } from '../plans/PlanFailure';
import { type MealFeedbackType } from './mealActionsApi';
import { MealEditDialog } from './MealEditDialog';
import { ReplacementSheet } from './ReplacementSheet';
import { type MealEditListeners, useMealEdit } from './useMealEdit';
import { useMealMark } from './useMealMark';

export type MealActionsProps = MealEditListeners & {
  plan: NutritionPlan;
  meal: NutritionPlanMeal;
  feedbackType: MealFeedbackType | undefined;
  /** Why the meal can't be changed now; null if it can. */
  obstacle: string | null;
};

/** The actions for one meal. While one is pending, the others are disabled. */
export function MealActions({ plan, meal, feedbackType, obstacle, ...listeners }: MealActionsProps) {
  // `running` names the mark being sent and is undefined when there is none, so a button can tell
  // its own request from another.
  const { isBusy, outcome, run, running } = useMealMark(plan.id, meal.id);
  const edit = useMealEdit(plan, listeners);
  const isFree = obstacle === null && !isBusy;
  // A locked meal can still be unlocked and rated, but not replaced or removed.
  const isOpen = isFree && !meal.is_locked;
  // Separates pending feedback from a pending lock change: true for 'liked', false for 'unlock'.
  const isMarking = running !== undefined && running !== 'lock' && running !== 'unlock';
  // An open sheet or dialog shows the error itself, so `PlanFailure` is hidden.
  const isQuiet = isBusy || edit.replaced || edit.planned;
  // The food button is present only if at least one food has an id, since a replacement is
  // requested by food id. It passes `foodId: null` because the food is chosen later, in the sheet.
  // The remove button shows progress only while `replaced` is null, as the sheet's previews set
  // the same `isPreviewing`.
  const buttons = [
    <Button
      key="lock"
      disabled={!isFree}
      label={meal.is_locked ? 'باز کردن قفل' : 'قفل وعده'}
      loading={running === 'lock' || running === 'unlock'}
      onPress={() => run(meal.is_locked ? 'unlock' : 'lock')}
      quiet
      style={styles.action}
      variant="ghost"
    />,
    <Button
      key="like"
      disabled={!isFree}
      label={feedbackType === 'liked' ? 'پسندیده شد' : 'پسندیدم'}
      loading={isMarking}
      onPress={() => run('liked')}
      quiet
      style={styles.action}
      variant="ghost"
    />,
    <Button
      key="dislike"
      accessibilityState={{ selected: feedbackType === 'disliked' }}
      disabled={!isFree}
      label="کمتر پیشنهاد بده"
      leadingIcon={feedbackType === 'disliked' && <AppIcon name="check" size={18} />}
      loading={isMarking}
      onPress={() => run('disliked')}
      quiet
      style={styles.action}
      variant="ghost"
    />,
    <Button
      key="replace-meal"
      disabled={!isOpen}
      label="تعویض وعده"
      onPress={() => edit.replace({ kind: 'meal' })}
      quiet
      style={styles.action}
      variant="secondary"
    />,
    ...(meal.foods.some(({ food_id }) => food_id)
      ? [
          <Button
            key="replace-food"
            disabled={!isOpen}
            label="تعویض ماده غذایی"
            onPress={() => edit.replace({ kind: 'food', foodId: null })}
            quiet
            style={styles.action}
            variant="secondary"
          />,
        ]
      : []),
    <Button
      key="remove"
      disabled={!isOpen}
      label="حذف وعده"
      loading={edit.isPreviewing && edit.replaced === null}
      onPress={() => edit.preview({ kind: 'remove', mealId: meal.id })}
      quiet
      style={styles.action}
      variant="danger"
    />,
  ];
  return (
    <>
      {obstacle && <Text style={textStyles.label}>{obstacle}</Text>}
      <CellRows
        cells={buttons}
        columns={2}
        fontSize={typography.fontSize.sm}
        gap={spacing[2]}
        inset={spacing[3]}
        texts={['پیشنهاد']}
      />
      {!isQuiet && <PlanFailure isOutdated={edit.isOutdated} of={[outcome, ...edit.outcomes]} />}
      <ReplacementSheet edit={edit} meal={meal} planId={plan.id} />
      <MealEditDialog edit={edit} />
    </>
  );
}

/**
 * `MealActions` reads these while rendering, which happens after the module has been evaluated, so
 * they can be declared below it.
 */
const { spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({ action: { flexGrow: 1 } });
