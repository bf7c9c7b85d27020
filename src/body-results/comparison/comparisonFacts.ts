/*
 * Picks and words the facts of a comparison without rendering them. The guards narrow the
 * service's types for the card, and the texts fall back to a neutral word where a state is
 * unknown.
 */
import {
  type BodyMeasurementDelta,
  type BodyProgressComparison,
  type BodyVisualTransition,
} from '@/body-capture/session/bodyPhotoRecords';
import { bodyAreaLabel } from '../bodyResultCopy';
import { percentText } from '../percentText';

type ComparisonResult = BodyProgressComparison['normalized_result'];

export const isV2Comparison = (
  result: ComparisonResult,
): result is Extract<ComparisonResult, { schema_version: '2.0' }> => result.schema_version === '2.0';

/** The visible change with the highest confidence. On a tie, the first one. */
export function biggestChange(transitions: readonly BodyVisualTransition[]): BodyVisualTransition | null {
  // Starting from null lets an empty list return null, where a reduce without a start value would
  // throw. Confidences 0.5, 0.9, 0.9 give the second transition, as `>=` keeps it against the
  // third.
  return transitions
    .filter(({ state }) => state === 'improved' || state === 'declined_or_less_balanced')
    .reduce<BodyVisualTransition | null>(
      (biggest, next) => (biggest && biggest.change_confidence >= next.change_confidence ? biggest : next),
      null,
    );
}

type ExactMeasurement = BodyMeasurementDelta & { previous: number; current: number };

export function isAvailableMeasurement(delta: BodyMeasurementDelta): delta is ExactMeasurement {
  // Checks the type and not the truthiness, so that a measured 0 still counts.
  return delta.availability === 'exact' && typeof delta.previous === 'number' && typeof delta.current === 'number';
}

/**
 * Keyed by plain strings, so a state that isn't listed can be looked up and gets the fallback
 * text.
 */
const stateTexts = new Map<string, string>([
  ['improved', 'بهبود یافته'],
  ['declined_or_less_balanced', 'نیازمند توجه'],
  ['unchanged', 'بدون تغییر قابل اتکا'],
]);

export function visualChangeText({ body_area, state, change_confidence }: BodyVisualTransition): string {
  const change = stateTexts.get(state) ?? 'نامشخص';
  return `${bodyAreaLabel(body_area)} · ${change} · اطمینان ${percentText(change_confidence)}`;
}
