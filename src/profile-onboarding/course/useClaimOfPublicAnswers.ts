import { useEffect, useState } from 'react';
import { readSecret } from '@/platform/secureStore';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { claimPublicAnswers } from './publicAnswers';
import { publicDraftName } from './publicDraftName';

type Claim = 'under way' | 'answers' | 'nothing';

/**
 * For whoever has just signed in at the end of the questionnaire: its answers become theirs at once, even if the
 * connection breaks or the app closes before the onboarding can open. Tells whether there are any to send.
 */
export function useClaimOfPublicAnswers(cameFromQuestionnaire: boolean): Claim {
  const userId = useMobileAuth().user?.id;
  const claimant = cameFromQuestionnaire ? userId : undefined;
  const [claimed, setClaimed] = useState<{ claimant: string; result: Claim } | null>(null);
  useEffect(() => {
    if (!claimant) return;
    let isCurrent = true;
    const end = (result: Claim) => isCurrent && setClaimed({ claimant, result });
    claimPublicAnswers(claimant)
      .then(() => readSecret(publicDraftName(claimant)))
      // After a failure the onboarding asks again, and tells what went wrong.
      .then(
        (answers) => end(answers ? 'answers' : 'nothing'),
        () => end('answers'),
      );
    return () => {
      isCurrent = false;
    };
  }, [claimant]);
  if (!claimant) return 'nothing';
  return claimed?.claimant === claimant ? claimed.result : 'under way';
}
