import { useEffect } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { claimPublicAnswers } from './publicAnswers';

/**
 * For whoever has just signed in at the end of the questionnaire: its answers become theirs at once, even if the
 * connection breaks or the app closes before the onboarding can open.
 */
export function useClaimOfPublicAnswers(cameFromQuestionnaire: boolean) {
  const userId = useMobileAuth().user?.id;
  useEffect(() => {
    // The onboarding asks again, and tells what went wrong.
    if (userId && cameFromQuestionnaire) claimPublicAnswers(userId).catch(() => undefined);
  }, [userId, cameFromQuestionnaire]);
}
