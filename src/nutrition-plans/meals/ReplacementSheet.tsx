import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Button, Notice, Sheet, Skeleton } from '@/design';
import { choice } from '@/design/components/choice';
import { getRowDirectionStyle } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type NutritionPlanFood, type NutritionPlanMeal } from '../plans/nutritionPlanRecords';
import { formatNutritionPlanMoney } from '../plans/nutritionPlanRules';
import { type FoodReplacementOption, type MealReplacementOption } from './mealActionsApi';
import { NutritionThumbnail } from './NutritionThumbnail';
import { type MealActions, optionId, type Replacement } from './useMealActions';

const nameOf = ({ name_fa, name_en }: { name_fa: string; name_en: string }) => name_fa || name_en;

/** Where the member chooses what takes the place of the meal, or of one of its foods. */
export function ReplacementSheet({ meal, actions }: { meal: NutritionPlanMeal; actions: MealActions }) {
  const { edit, busyAction, message } = actions;
  const choosing = edit.step === 'choosing' ? edit : null;
  const replacement = choosing?.replacement;
  const isBusy = busyAction === 'options';
  return (
    <Sheet
      footer={
        replacement?.options && (
          <Button
            disabled={!choosing?.selectedId}
            label="بررسی تغییر"
            loading={isBusy}
            onPress={actions.previewReplacement}
          />
        )
      }
      onClose={actions.giveUp}
      title={replacement?.kind === 'food' ? 'تعویض ماده غذایی' : 'تعویض وعده'}
      visible={choosing !== null}
    >
      {message && <Notice compact message={message} variant="danger" />}
      {replacement?.kind === 'food' && replacement.foodId === null && (
        <>
          <Text style={textStyles.text}>ابتدا ماده غذایی موردنظر را انتخاب کن.</Text>
          {meal.foods.map(
            (food) =>
              food.food_id && (
                <Button
                  key={food.food_id}
                  label={nameOf(food)}
                  onPress={() => actions.chooseFood(food.food_id!)}
                  variant="secondary"
                />
              ),
          )}
          {isBusy && <Skeleton height={48} />}
        </>
      )}
      {replacement?.kind === 'meal' && !replacement.options && <Skeleton height={160} />}
      {replacement?.options && (
        <>
          <Text style={textStyles.text}>{questionOf(replacement, meal.foods)}</Text>
          {replacement.options.length === 0 && <Notice message="جایگزین سازگاری در دسترس نیست." />}
          <Options onSelect={actions.select} options={replacement.options} selectedId={choosing?.selectedId ?? null} />
        </>
      )}
    </Sheet>
  );
}

function questionOf(replacement: Replacement, foods: readonly NutritionPlanFood[]): string {
  const food = replacement.kind === 'food' && foods.find(({ food_id }) => food_id === replacement.foodId);
  return food ? `جایگزین‌های ${nameOf(food)}` : 'یک جایگزین سازگار را انتخاب کن.';
}

type OptionsProps = {
  options: readonly (MealReplacementOption | FoodReplacementOption)[];
  selectedId: string | null;
  onSelect: (id: string) => void;
};

function Options({ options, selectedId, onSelect }: OptionsProps) {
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
              <Text style={[textStyles.name, isSelected(id) && styles.selectedName]}>{name}</Text>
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
