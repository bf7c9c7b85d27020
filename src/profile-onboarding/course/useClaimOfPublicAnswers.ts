import { useEffect, useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { claimPublicAnswers } from './publicAnswers';

/**
 * After a sign-in at the end of the public questionnaire, moves its answers to the account, so that they aren't lost if
 * the connection breaks or the app closes before the onboarding opens. Returns whether this is still pending.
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
