import { useState } from 'react';
import { type WriteOutcome } from './useWrite';

/** Returns the write's outcome, or null once `standing` (for example the date) has changed. */
export function useCurrentOutcome<Input, Reply>(outcome: WriteOutcome<Input, Reply> | null, standing: string) {
  const [told, setTold] = useState({ at: 0, standing });
  if (outcome && outcome.at !== told.at) setTold({ at: outcome.at, standing });
  return outcome?.at === told.at && standing !== told.standing ? null : outcome;
}
