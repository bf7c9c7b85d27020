import { useEffect, useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { claimPublicAnswers } from './publicAnswers';

/**
 * Saves the questionnaire's answers for the account that has just signed in, in case the app closes before the
 * onboarding does that. Returns true while it is saving.
 */
export function useClaimOfPublicAnswers(cameFromQuestionnaire: boolean): boolean {
  const userId = useMobileAuth().user?.id;
  const claimant = cameFromQuestionnaire ? userId : undefined;
  const [claimedFor, setClaimedFor] = useState<string>();
  useEffect(() => {
    if (!claimant) return;
    const end = () => setClaimedFor(claimant);
    // After an error, the onboarding tries again and shows what went wrong.
    claimPublicAnswers(claimant).then(end, end);
  }, [claimant]);
  return claimant !== undefined && claimedFor !== claimant;
}
