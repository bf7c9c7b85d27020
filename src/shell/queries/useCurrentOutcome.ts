import { useState } from 'react';
import { type WriteOutcome } from './useWrite';

/**
 * Returns a write's outcome, but null once `standing` has changed. With the date as `standing`, yesterday's message
 * disappears.
 */
export function useCurrentOutcome<Input, Reply>(outcome: WriteOutcome<Input, Reply> | null, standing: string) {
  const [told, setTold] = useState({ at: 0, standing });
  if (outcome && outcome.at !== told.at) setTold({ at: outcome.at, standing });
  return outcome?.at === told.at && standing !== told.standing ? null : outcome;
}
