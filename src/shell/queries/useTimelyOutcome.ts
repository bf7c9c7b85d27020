import { useState } from 'react';
import { type Outcome } from './useWrite';

/** The outcome, until `standing` changes after it was first rendered: then it is outdated. */
export function useTimelyOutcome<Input, Reply>(outcome: Outcome<Input, Reply> | null, standing: string) {
  const [told, setTold] = useState({ at: 0, standing });
  if (outcome && outcome.at !== told.at) setTold({ at: outcome.at, standing });
  return outcome?.at === told.at && standing !== told.standing ? null : outcome;
}
