import { useState } from 'react';
import { type Outcome } from './useWrite';

/** How the last deed has ended, until things stand otherwise than when the member was told: it says nothing of them. */
export function useTimelyOutcome<Input, Reply>(outcome: Outcome<Input, Reply> | null, standing: string) {
  const [told, setTold] = useState({ at: 0, standing });
  if (outcome && outcome.at !== told.at) setTold({ at: outcome.at, standing });
  return outcome?.at === told.at && standing !== told.standing ? null : outcome;
}
