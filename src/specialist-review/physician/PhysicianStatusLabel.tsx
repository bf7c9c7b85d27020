/*
 * Shows a review status as a label, with its wording from the review rules and its emphasis from
 * the table here; a status outside the table is `idle`.
 */
import { StateLabel } from '@/design';
import { physicianReviewStatusLabel } from './physicianReviewRules';

const states = new Map<string, 'now' | 'attention' | 'done'>([
  ['in_review', 'now'],
  ['awaiting_lab_information', 'now'],
  ['changes_requested', 'attention'],
  ['rejected', 'attention'],
  ['approved', 'done'],
]);

export const PhysicianStatusLabel = ({ status }: { status: string }) => (
  <StateLabel label={physicianReviewStatusLabel(status)} state={states.get(status) ?? 'idle'} />
);
