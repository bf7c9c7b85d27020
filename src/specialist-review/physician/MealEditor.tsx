/*
 * Lets the physician remove a meal, change the grams of its foods or replace a food. `MealEditor`
 * holds the dialog that confirms the removal and renders a `FoodEditor` for each food, which adds
 * `FoodChanges` if the food has an id. The writes go through the desk, which also holds the typed
 * grams, so unsaved amounts outlive these components. The controls use separate notice ids derived
 * from `slot`, which bring each outcome back to the right place.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Button, Dialog, TextField } from '@/design';
import { RTL_ROW, withDirectionMark } from '@/design/text/direction';
import { dottedFacts, figureText } from '@/design/text/figureText';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlanFood, type NutritionPlanMeal } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { DeskOutcome, useNoticeAt } from '../desk/DeskOutcome';
import { useTyped } from '../desk/typedWork';
import { type EditedFood, gramsKey } from './planEdits';
import { type PhysicianDesk } from './usePhysicianDesk';

const MOST_REPLACEMENTS = 4;

type MealEditorProps = {
  desk: PhysicianDesk;
  meal: NutritionPlanMeal;
  /**
   * Starts the meal's notice ids and is part of the keys of its typed grams, so meals that are
   * shown together need different slots.
   */
  slot: string;
  /** The `noticeId` of the day's card, which shows the success message after this meal has been removed. */
  dayNoticeId: string;
};

export function MealEditor({ desk, meal, slot, dayNoticeId }: MealEditorProps) {
  const { isReadOnly, isBusy, notice, clearNotice, removeMeal } = desk;
  const [isAsked, setIsAsked] = useState(false);
  // For the slot `a`, the removal has the id `a removal`, the first food `a 0` and its amount `a 0
  // grams`, so their notices don't mix.
  const removal = { meal, slot, noticeId: `${slot} removal` };
  // Registers the id only while the dialog is open, so that a failure is shown in the dialog and
  // not also at the top of the desk. Null registers nothing and matches no notice.
  const failure = useNoticeAt(isAsked ? removal.noticeId : null, notice);

  function ask(isOpen: boolean) {
    // Without this, the error of a failed removal would show again as soon as the dialog is
    // reopened.
    clearNotice();
    setIsAsked(isOpen);
  }

  // Foods are keyed and numbered by their index, because `food_id` can be null and so can't
  // identify each of them.
  return (
    <>
      <Button
        quiet
        disabled={isReadOnly || isBusy}
        label="حذف وعده"
        onPress={() => ask(true)}
        style={styles.removal}
        variant="ghost"
      />
      {meal.foods.map((food, index) => (
        <FoodEditor
          key={index}
          desk={desk}
          divided={index > 0}
          food={food}
          meal={meal}
          noticeId={`${slot} ${index}`}
          slot={slot}
        />
      ))}
      <Dialog
        destructive
        busy={isBusy}
        confirmLabel="حذف وعده"
        error={failure?.text ?? null}
        message={`آیا وعدهٔ ${meal.name_fa || meal.name_en || 'انتخاب‌شده'} حذف شود؟`}
        onClose={() => ask(false)}
        onConfirm={() => removeMeal(removal, dayNoticeId)}
        title="حذف وعده"
        visible={isAsked}
      />
    </>
  );
}

type FoodEditorProps = {
  desk: PhysicianDesk;
  meal: NutritionPlanMeal;
  slot: string;
  food: NutritionPlanFood;
  noticeId: string;
  divided: boolean;
};

function FoodEditor({ desk, meal, slot, food, noticeId, divided }: FoodEditorProps) {
  const name = food.name_fa || food.name_en;
  // A food without an id shows only its name and figures. Its grams couldn't be stored under a
  // key, and it couldn't be excluded from its own replacements.
  return (
    <View accessibilityLabel={name} role="group" style={[styles.food, divided && styles.divided]}>
      <View>
        <Text style={textStyles.name}>{withDirectionMark(name)}</Text>
        <Text style={textStyles.label}>
          {dottedFacts([figureText(food.grams, { unit: 'گرم' }), figureText(food.cost_irr, { unit: 'ریال' })])}
        </Text>
      </View>
      {food.food_id !== null && (
        <FoodChanges desk={desk} at={{ meal, slot, foodId: food.food_id, noticeId }} grams={food.grams} />
      )}
      <DeskOutcome notice={desk.notice} noticeId={noticeId} />
    </View>
  );
}

type FoodChangesProps = { desk: PhysicianDesk; at: EditedFood; grams: number };

function FoodChanges({ desk, at, grams }: FoodChangesProps) {
  const { foods, notice, isClosed, isWorking, changeTyped, saveQuantity, replaceFood } = desk;
  // Covers the pending writes of the whole desk, not only those of this food.
  const isLocked = desk.isReadOnly || desk.isBusy;
  // The typed work has an entry under this key only while the text differs from the saved amount.
  // With 150 saved, `15` is stored, and completing it to `150` removes the entry. The comparison
  // is between texts, so `150.0` stays stored. An empty text is also an entry, so the field can be
  // cleared without jumping back to 150.
  const key = gramsKey(at.slot, at.foodId);
  // A closed case shows the saved grams, not unsaved input.
  const typed = useTyped(desk, (work) => (isClosed ? undefined : work.grams[key]));
  // Differs from `at.noticeId`, because the `DeskOutcome` at the end of the food has that id and
  // would show the message about the amount a second time.
  const gramsNoticeId = `${at.noticeId} grams`;
  // The food itself is removed before the cut, so it doesn't take one of the places. If six foods
  // are loaded and this is one of them, five remain and the first four are offered. Until the
  // foods have loaded, the list is empty and its label is hidden too.
  const replacements = (foods.data ?? []).filter(({ id }) => id !== at.foodId).slice(0, MOST_REPLACEMENTS);
  return (
    <>
      <View style={styles.quantity}>
        <View style={styles.grams}>
          <TextField
            editable={!isLocked}
            keyboardType="decimal-pad"
            label="گرم"
            onChangeText={(text) =>
              changeTyped(({ grams: { [key]: _, ...others } }) => ({
                // If the text equals the saved amount, nothing is left to save.
                grams: text === String(grams) ? others : { ...others, [key]: text },
              }))
            }
            value={typed ?? String(grams)}
          />
        </View>
        <Button
          quiet
          disabled={isLocked}
          label="ذخیره مقدار"
          loading={isWorking(gramsNoticeId)}
          onPress={() => saveQuantity({ ...at, grams, noticeId: gramsNoticeId })}
          variant="secondary"
        />
      </View>
      <DeskOutcome notice={notice} noticeId={gramsNoticeId} />
      {replacements.length > 0 && (
        <>
          <Text style={textStyles.label}>جایگزین‌های تأییدشده:</Text>
          <View style={styles.replacements}>
            {replacements.map(({ id, name_fa }) => (
              <Button
                key={id}
                quiet
                disabled={isLocked}
                label={name_fa}
                loading={isWorking(`${id} ${at.noticeId}`)}
                onPress={() => replaceFood(at, id)}
                variant="ghost"
              />
            ))}
          </View>
        </>
      )}
    </>
  );
}

const { colors, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  removal: { alignSelf: 'flex-end' },
  food: { gap: spacing[3] },
  divided: { borderTopColor: colors.line, borderTopWidth: 1, paddingTop: spacing[4] },
  quantity: { ...RTL_ROW, alignItems: 'flex-end', gap: spacing[2] },
  grams: { flex: 1 },
  replacements: { ...RTL_ROW, flexWrap: 'wrap', gap: spacing[2] },
});
