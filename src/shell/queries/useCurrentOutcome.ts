import { useState } from 'react';
import { type WriteOutcome } from './useWrite';

/** Returns null once `standing` has changed since the outcome was first rendered: the outcome is outdated by then. */
export function useCurrentOutcome<Input, Reply>(outcome: WriteOutcome<Input, Reply> | null, standing: string) {
  const [told, setTold] = useState({ at: 0, standing });
  if (outcome && outcome.at !== told.at) setTold({ at: outcome.at, standing });
  return outcome?.at === told.at && standing !== told.standing ? null : outcome;
}
