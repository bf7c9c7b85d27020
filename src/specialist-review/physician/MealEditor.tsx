import { Text, View } from 'react-native';
import { formatPersianNumber } from '@/design/persianNumber';
import { textStyles } from '@/design/textStyles';
import { type NutritionPlanMeal } from '@/nutrition-plans/plans/nutritionPlanRecords';

export function MealEditor({ meal }: { meal: NutritionPlanMeal }) {
  return meal.foods.map((food, index) => (
    <View key={index}>
      <Text style={textStyles.name}>{food.name_fa || food.name_en}</Text>
      <Text style={textStyles.label}>
        {`${formatPersianNumber(food.grams)} گرم · ${formatPersianNumber(food.cost_irr)} ریال`}
      </Text>
    </View>
  ));
}
