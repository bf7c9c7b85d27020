// Targets and totals have different codes for the same nutrient, such as `protein` and `protein_g`.
const labels = new Map([
  ['energy', 'انرژی'],
  ['energy_kcal', 'انرژی'],
  ['goal_calories', 'انرژی'],
  ['protein', 'پروتئین'],
  ['protein_g', 'پروتئین'],
  ['carbohydrate', 'کربوهیدرات'],
  ['carbohydrate_g', 'کربوهیدرات'],
  ['carbohydrates', 'کربوهیدرات'],
  ['fat', 'چربی'],
  ['fat_g', 'چربی'],
  ['total_fat', 'چربی کل'],
  ['total_fat_g', 'چربی کل'],
  ['saturated_fat_g', 'چربی اشباع'],
  ['fibre', 'فیبر'],
  ['fibre_g', 'فیبر'],
  ['fiber', 'فیبر'],
  ['free_sugar_g', 'قند آزاد'],
  ['sodium_mg', 'سدیم'],
  ['calcium_mg', 'کلسیم'],
]);

export const nutritionNutrientLabel = (code: string): string => labels.get(code) ?? code.replaceAll('_', ' ');
