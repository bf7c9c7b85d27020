/*
 * Shows a review status as a label with a visual state; a status that has a label but no entry in
 * the map is shown as 'idle'.
 */
import { StateLabel } from '@/design';
import { coachReviewStatusLabel } from './coachReviewRules';

const states = new Map<string, 'now' | 'attention' | 'done'>([
  ['claimed', 'now'],
  ['member_changes_requested', 'attention'],
  ['rejected', 'attention'],
  ['approved', 'done'],
]);

/** Renders nothing for an unknown status. */
export function CoachStatusLabel({ status }: { status: string }) {
  const label = coachReviewStatusLabel(status);
  return label ? <StateLabel label={label} state={states.get(status) ?? 'idle'} /> : null;
}
