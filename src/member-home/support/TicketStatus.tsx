/*
 * Shows the status of a ticket as a label in the member's language, with a visual state to match.
 */
import { type SupportStatus } from '@/core/support/supportApi';
import { supportStatusLabels } from '@/core/support/supportCopy';
import { StateLabel } from '@/design';
import { type FeatureLanguage } from '../progress/progressTexts';

/**
 * Needs an entry for each status that has a label: a ticket with `awaiting_user` gets the state
 * `attention`, for example.
 */
const states = { open: 'now', awaiting_user: 'attention', resolved: 'done', closed: 'idle' } as const;

/** Renders nothing for a status that the app doesn't know. */
export function TicketStatus({ status, language }: { status: SupportStatus; language: FeatureLanguage }) {
  const label = supportStatusLabels[language][status];
  return label ? <StateLabel label={label} state={states[status]} /> : null;
}
