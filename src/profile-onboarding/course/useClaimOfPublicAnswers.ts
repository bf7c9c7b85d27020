import { useEffect, useState } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { claimPublicAnswers } from './publicAnswers';

/**
 * Assigns the questionnaire's answers to the account right after the sign-in, because the app may close before the
 * onboarding assigns them. Returns true while this is pending.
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
