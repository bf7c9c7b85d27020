/*
 * Shows a sheet in which the member picks a replacement and asks for a preview of it. What is
 * being replaced comes from `edit`: it decides whether the sheet is open, whether a food must be
 * chosen first and which options are fetched. Only the selection is kept here. The button hands it
 * to `edit.preview`, and the previewed edit is confirmed outside this sheet.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Button, Notice, Sheet } from '@/design';
import { choice } from '@/design/components/choice';
import { getRowDirectionStyle, withDirectionMark } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useApi } from '@/session/useApi';
import { QueryState } from '@/shell/queries/QueryState';
import { nutritionKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { type NutritionPlanFood, type NutritionPlanMeal } from '../plans/nutritionPlanRecords';
import { formatNutritionPlanMoney } from '../plans/planMoney';
import { PlanFailure } from '../plans/PlanFailure';
import { mealName } from './planEdits';
import {
  createNutritionPlanActionsApi,
  type FoodReplacementOption,
  type MealReplacementOption,
} from './mealActionsApi';
import { NutritionThumbnail } from './NutritionThumbnail';
import { type MealEditing, type Replaced } from './useMealEdit';

type ReplacementSheetProps = { planId: string; meal: NutritionPlanMeal; edit: MealEditing };

/** A sheet to choose a replacement for the meal, or for one of its foods. */
export function ReplacementSheet({ planId, meal, edit }: ReplacementSheetProps) {
  const { replaced } = edit;
  const options = useReplacementOptions(planId, meal.id, replaced);
  // The selection is kept with the `replaced` object it was made for, and the two are compared by
  // reference. Each press of a food button below makes a new object, so even the same food starts
  // without a selection. With nothing chosen, `chosen?.insteadOf` is undefined, which doesn't
  // equal a null `replaced`, so `chosen.id` isn't read.
  const [chosen, setChosen] = useState<{ insteadOf: Replaced | null; id: string } | null>(null);
  // Forgets the selection when the sheet opens again or the member chooses another food.
  const selectedId = chosen?.insteadOf === replaced ? chosen.id : null;
  // Looks the id up in the current options, so a selection that is no longer offered counts as
  // none and disables the button.
  const selected = options.data?.find((option) => optionId(option) === selectedId);
  // True while the member has yet to say which food to replace. The sheet then lists the meal's
  // foods and has no footer, as there is nothing to preview.
  const asksForFood = replaced?.kind === 'food' && replaced.foodId === null;

  function preview() {
    if (!replaced || !selected) return;
    const change = { mealId: meal.id, replacementId: optionId(selected) };
    // A meal edit carries the name because `holdsEdit` later compares it with the name in the new
    // plan. Both sides use `mealName`, so they prefer the same language. A food edit is recognised
    // by its ids instead.
    if (replaced.kind === 'meal') edit.preview({ ...change, kind: 'meal', name: nameOf(selected) });
    else if (replaced.foodId) edit.preview({ ...change, kind: 'food', foodId: replaced.foodId });
  }

  return (
    <Sheet
      footer={
        !asksForFood &&
        options.data && (
          <Button disabled={!selected} label="بررسی تغییر" loading={edit.isPreviewing} onPress={preview} />
        )
      }
      onClose={edit.cancel}
      title={replaced?.kind === 'food' ? 'تعویض ماده غذایی' : 'تعویض وعده'}
      visible={replaced !== null}
    >
      {asksForFood ? (
        <>
          <Text style={textStyles.text}>ابتدا ماده غذایی موردنظر را انتخاب کن.</Text>
          {meal.foods.map(
            (food) =>
              food.food_id && (
                <Button
                  key={food.food_id}
                  label={nameOf(food)}
                  onPress={() => edit.replace({ kind: 'food', foodId: food.food_id })}
                  variant="secondary"
                />
              ),
          )}
        </>
      ) : (
        <QueryState offlineMessage="برای دیدن جایگزین‌ها به اینترنت وصل شو." placeholder={160} query={options}>
          {(offered) => (
            <>
              <Text style={textStyles.text}>{questionOf(replaced, meal.foods)}</Text>
              {offered.length === 0 && <Notice message="جایگزین سازگاری در دسترس نیست." />}
              <Options
                onSelect={(id) => setChosen({ insteadOf: replaced, id })}
                options={offered}
                selectedId={selectedId}
              />
              <PlanFailure of={edit.outcomes} />
            </>
          )}
        </QueryState>
      )}
    </Sheet>
  );
}

type Option = MealReplacementOption | FoodReplacementOption;

/**
 * Only food options have a `food_id`, so its presence tells the two kinds apart.
 */
const optionId = (option: Option) => ('food_id' in option ? option.food_id : option.id);
/**
 * Labels need a string, so a thing without either name gets an empty one.
 */
const nameOf = (thing: Parameters<typeof mealName>[0]) => mealName(thing) ?? '';

/** Fetches replacements for the meal, or for one food as soon as the member has chosen to replace it. */
function useReplacementOptions(planId: string, mealId: string, replaced: Replaced | null) {
  const api = useApi(createNutritionPlanActionsApi);
  // Null has two meanings here: the whole meal is replaced, or the food isn't chosen yet.
  // `enabled` tells them apart by the kind; without it, the second case would fetch replacements
  // for the whole meal.
  const foodId = replaced?.kind === 'food' ? replaced.foodId : null;
  // The plan, meal and food are all part of the key, so options for one food don't show up for
  // another. A null food in the key stands for the whole meal.
  return useQuery({
    queryKey: [...nutritionKeys.all, 'replacement-options', planId, mealId, foodId],
    queryFn: async (): Promise<Option[]> => {
      const { options } = await (foodId === null
        ? api.getMealReplacementOptions(planId, mealId)
        : api.getFoodReplacementOptions(planId, mealId, foodId));
      return options;
    },
    enabled: replaced?.kind === 'meal' || foodId !== null,
  });
}

function questionOf(replaced: Replaced | null, foods: readonly NutritionPlanFood[]): string {
  // For a whole meal, or a food that isn't in the list, `food` is falsy and the general question
  // is asked.
  const food = replaced?.kind === 'food' && foods.find(({ food_id }) => food_id === replaced.foodId);
  return food ? `جایگزین‌های ${nameOf(food)}` : 'یک جایگزین سازگار را انتخاب کن.';
}

type OptionsProps = { options: readonly Option[]; selectedId: string | null; onSelect: (id: string) => void };

/**
 * Holds no state: a choice is reported through `onSelect` and comes back as `selectedId`.
 */
function Options({ options, selectedId, onSelect }: OptionsProps) {
  // `choice` gets the same labels and values that the rows pass to `option` below, so both must
  // derive them with `nameOf` and `optionId`.
  const { group, option, isSelected } = choice({
    accessibilityLabel: 'جایگزین‌ها',
    onChange: onSelect,
    options: options.map((each) => ({ label: nameOf(each), value: optionId(each) })),
    selectedValue: selectedId,
  });
  return (
    <View {...group} style={styles.options}>
      {options.map((each) => {
        const id = optionId(each);
        const name = nameOf(each);
        // The thumbnail's size of 56 is below the 64 that its placeholder needs for words, so a
        // missing picture shows just the icon.
        return (
          <Pressable
            key={id}
            {...option({ label: name, value: id })}
            style={({ pressed }) => [
              styles.option,
              getRowDirectionStyle(),
              isSelected(id) && styles.selectedOption,
              pressed && styles.pressed,
            ]}
          >
            <NutritionThumbnail imageUrl={each.image_url} name={name} size={56} />
            <View style={styles.texts}>
              <Text style={[textStyles.name, isSelected(id) && styles.selectedName]}>{withDirectionMark(name)}</Text>
              <Text style={textStyles.label}>{formatNutritionPlanMoney(each.cost_irr)}</Text>
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  options: { gap: spacing[2] },
  option: {
    alignItems: 'center',
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    gap: spacing[3],
    padding: spacing[2],
  },
  selectedOption: { backgroundColor: colors.teal, borderColor: colors.aqua },
  pressed: { opacity: 0.8 },
  texts: { flex: 1 },
  selectedName: { color: colors.aqua },
});
