/*
 * Extracts the weight rates from an estimate's input snapshot, together with the mode and the rule
 * behind them. weightRates sends the raw values through rateOf, which leaves a finite number or
 * null, and then derives mode and rule from the snapshot and the reason codes.
 */
import { type NutritionEstimate } from './nutritionTargetRecords';
import { type WeightRateMode } from './targetQueries';

/** The rule that determined the applied rate. */
export type WeightRateRule = 'safe' | 'override' | 'clamped';

export type WeightRates = {
  /** All rates in kilograms per week. */
  requested: number | null;
  recommended: number | null;
  applied: number | null;
  mode: WeightRateMode;
  rule: WeightRateRule;
};

/** Null if the estimate has no rate at all. */
export function weightRates(estimate: Pick<NutritionEstimate, 'input_snapshot' | 'confidence_reasons'>) {
  const { input_snapshot: snapshot, confidence_reasons: reasons } = estimate;
  const requested = rateOf(snapshot?.requested_weight_change_kg_per_week);
  const recommended = rateOf(snapshot?.recommended_weight_change_kg_per_week);
  const applied = rateOf(snapshot?.applied_weight_change_kg_per_week);
  // Compares with null because 0 is a valid rate.
  if (requested === null && recommended === null && applied === null) return null;

  // Any other mode, even a missing one, counts as safe.
  const mode: WeightRateMode = snapshot?.weight_rate_mode === 'user_override' ? 'user_override' : 'safe';
  const isClamped = reasons.includes('WEIGHT_RATE_CLAMPED_FOR_AUTOMATIC_SAFETY');
  const isOverridden = mode === 'user_override' || reasons.includes('WEIGHT_RATE_USER_OVERRIDE_APPLIED');
  // Clamping outranks an override, so a clamped rate in the mode 'user_override' gives 'clamped'.
  const rule: WeightRateRule = isClamped ? 'clamped' : isOverridden ? 'override' : 'safe';
  return { requested, recommended, applied, mode, rule } satisfies WeightRates;
}

function rateOf(value: number | string | null | undefined): number | null {
  // Number(' ') would be 0, so blank text stays text and becomes null below.
  const rate = typeof value === 'string' && value.trim() !== '' ? Number(value) : value;
  return typeof rate === 'number' && Number.isFinite(rate) ? rate : null;
}
