/*
 * Fills the gaps of an estimate so that later code can read its fields without checks. The
 * original is spread first and the normalized fields overwrite it, so fields not named here pass
 * through unchanged. Targets and micronutrients are first reduced to entries that are records, and
 * each micronutrient is then completed on its own.
 */
import { isRecord } from '@/core/isRecord';
import { numberIn, recordIn, textIn, textsIn } from '@/core/partialRecords';
import { type NutritionEstimate, type NutritionMicronutrientTarget } from './nutritionTargetRecords';

/** Normalizes an estimate: missing parts get the defaults that the screens expect. */
export const wholeEstimate = (estimate: NutritionEstimate): NutritionEstimate => ({
  ...estimate,
  confidence: textIn(estimate.confidence) ?? '',
  confidence_reasons: textsIn(estimate.confidence_reasons),
  targets: recordsByCode(estimate.targets),
  micronutrients: Object.fromEntries(
    Object.entries(recordsByCode<Record<string, unknown>>(estimate.micronutrients)).map(([code, target]) => [
      code,
      wholeMicronutrient(target),
    ]),
  ),
  input_snapshot: isRecord(estimate.input_snapshot) ? estimate.input_snapshot : null,
  policy_version: textIn(estimate.policy_version) ?? '—',
  formula_version: textIn(estimate.formula_version) ?? '—',
  revision: numberIn(estimate.revision) ?? NaN,
});

/**
 * A missing number becomes NaN, which can't be mistaken for a target of zero.
 */
const wholeMicronutrient = (target: Record<string, unknown>): Required<NutritionMicronutrientTarget> => ({
  target_value: numberIn(target.target_value) ?? NaN,
  unit: textIn(target.unit) ?? '',
  reference_kind: textIn(target.reference_kind) ?? '',
  confidence: textIn(target.confidence) ?? '—',
});

/**
 * Item is only asserted: the filter checks that an entry is a record, not which fields it has.
 */
const recordsByCode = <Item>(value: unknown) =>
  Object.fromEntries(Object.entries(recordIn(value)).filter(([, item]) => isRecord(item))) as Record<string, Item>;
