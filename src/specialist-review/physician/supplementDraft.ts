/*
 * Converts supplement orders between the text fields of the form and the request body, and splits
 * typed test names. `supplementDraftOf` turns a saved order into a draft and `supplementPayload`
 * turns a draft into a body. `isOrderOf` chains the two to compare a saved order with a sent one,
 * so a field added to one conversion must be added to the other.
 */
import { hashKey } from '@tanstack/react-query';
import { isAmount, numericValue } from '@/core/numericValue';
import { type SupplementOrder } from '@/nutrition-tracking/clinical/clinicalRecords';
import { type SupplementOrderInput } from './physicianReviewApi';

/** The fields of a supplement order, as typed. */
export type SupplementOrderDraft = {
  supplementId: string;
  doseAmount: string;
  doseUnit: string;
  dailyUnits: string;
  frequency: string;
  durationDays: string;
  instructions: string;
  rationale: string;
};

/**
 * The amounts are texts because a draft holds what is typed; `'30'` becomes the number 30 in
 * `supplementPayload`.
 */
export const DEFAULT_SUPPLEMENT_DRAFT: SupplementOrderDraft = {
  supplementId: '',
  doseAmount: '1',
  doseUnit: 'tablet',
  dailyUnits: '1',
  frequency: 'once_daily',
  durationDays: '30',
  instructions: '',
  rationale: '',
};

/**
 * Missing values become empty texts, so that the form never shows the word "null".
 * `supplementPayload` then refuses the draft until they are filled in.
 */
export const supplementDraftOf = (order: SupplementOrder): SupplementOrderDraft => ({
  supplementId: order.supplement_id ?? '',
  doseAmount: String(order.dose_amount ?? ''),
  doseUnit: order.dose_unit ?? '',
  dailyUnits: String(order.daily_units ?? ''),
  frequency: order.frequency ?? '',
  durationDays: String(order.duration_days ?? ''),
  instructions: order.instructions ?? '',
  rationale: order.rationale ?? '',
});

/** The request body for a draft; null while it is incomplete. */
export function supplementPayload(draft: SupplementOrderDraft): SupplementOrderInput | null {
  // Texts are trimmed before the check below, so one that consists of spaces or line breaks counts
  // as empty.
  const input = {
    supplement_id: draft.supplementId,
    dose_amount: numericValue(draft.doseAmount),
    dose_unit: draft.doseUnit.trim(),
    daily_units: numericValue(draft.dailyUnits),
    frequency: draft.frequency.trim(),
    duration_days: numericValue(draft.durationDays),
    instructions: draft.instructions.trim(),
    rationale: draft.rationale.trim(),
  };
  const { dose_amount, daily_units, duration_days } = input;
  // The first check catches empty texts but lets every number through, even `NaN`, so the amounts
  // need `isAmount` as well. A dose of 2.5 passes, while a duration of 2.5 days fails the last
  // check.
  const isComplete =
    Object.values(input).every((value) => value !== '') &&
    [dose_amount, daily_units, duration_days].every(isAmount) &&
    Number.isInteger(duration_days);
  return isComplete
    ? { ...input, rationale_user_visible: true, linked_gap_codes: [], linked_lab_document_ids: [] }
    : null;
}

/** Whether the order has the content of `input` and is prescribed or active. */
export const isOrderOf = (order: SupplementOrder, input: SupplementOrderInput): boolean =>
  ['prescribed', 'active'].includes(order.status) &&
  hashKey([supplementPayload(supplementDraftOf(order))]) === hashKey([input]);

/** Splits a text into the names of tests, without duplicates. */
export const namedTests = (text: string): string[] => [
  ...new Set(
    text
      .split(/[،,\n]/)
      .map((test) => test.trim())
      .filter(Boolean),
  ),
];
