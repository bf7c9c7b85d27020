import {
  type NutritionPlan,
  type NutritionPlanDay,
  type NutritionPlanNutrient,
} from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type NutritionEstimate } from '@/nutrition-plans/targets/nutritionTargetRecords';

/**
 * The names of each nutrient in the targets, in the totals and in the response. The third is left out if it is the same
 * as the first.
 */
export const measuredNutrients: [target: string, total: string, code?: string][] = [
  ['goal_calories', 'energy_kcal'],
  ['protein', 'protein_g'],
  ['carbohydrate', 'carbohydrate_g'],
  ['total_fat', 'total_fat_g'],
  ['fibre', 'fibre_g'],
  ['saturated_fat', 'saturated_fat_g', 'saturated_fat_g'],
  ['sodium', 'sodium_mg', 'sodium_mg'],
];

function statusOf(planned: number, { minimum, preferred, maximum }: NonNullable<NutritionEstimate['targets'][string]>) {
  if (maximum && planned > maximum) return 'above_applicable_limit';
  if (minimum && planned < minimum) return 'below_minimum';
  if (preferred && planned < preferred * 0.9) return 'below_preferred_but_acceptable';
  return 'within_target';
}

/** Compares the plan's average day with the targets. */
export function planNutrients(days: readonly NutritionPlanDay[], { targets }: NutritionEstimate) {
  const entries = measuredNutrients.flatMap(([name, total, code = name]): [string, NutritionPlanNutrient][] => {
    const target = targets[name];
    if (!target || days.length === 0) return [];
    const sum = days.reduce((amount, { nutrient_totals }) => amount + (nutrient_totals[total] ?? 0), 0);
    const planned = Math.round((sum / days.length) * 10) / 10;
    return [
      [
        code,
        {
          nutrient_code: code,
          planned,
          unit: target.unit,
          status: statusOf(planned, target),
          reference_kind: null,
          data_confidence: 'high',
          difference_from_preferred: target.preferred ? Math.round(planned - target.preferred) : null,
        },
      ],
    ];
  });
  return Object.fromEntries(entries);
}

/** How many nutrients are below their minimum or above their maximum. */
export const missedLimits = ({ nutrients }: Pick<NutritionPlan, 'nutrients'>): number =>
  Object.values(nutrients).filter(({ status }) => ['below_minimum', 'above_applicable_limit'].includes(status)).length;
