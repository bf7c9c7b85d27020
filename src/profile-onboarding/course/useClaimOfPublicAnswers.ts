import { useEffect, useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { claimPublicAnswers } from './publicAnswers';

/**
 * For whoever has just signed in at the end of the questionnaire: its answers become theirs at once, even if the
 * connection breaks or the app closes before the onboarding can open. Tells whether that is still under way.
 */
export function useClaimOfPublicAnswers(cameFromQuestionnaire: boolean): boolean {
  const userId = useMobileAuth().user?.id;
  const claimant = cameFromQuestionnaire ? userId : undefined;
  const [claimedFor, setClaimedFor] = useState<string>();
  useEffect(() => {
    if (!claimant) return;
    const end = () => setClaimedFor(claimant);
    // After a failure the onboarding asks again, and tells what went wrong.
    claimPublicAnswers(claimant).then(end, end);
  }, [claimant]);
  return claimant !== undefined && claimedFor !== claimant;
}
