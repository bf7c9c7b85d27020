import { useEffect } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { forgetPublicAnswers } from './forgetPublicAnswers';

/** For the pages of members whose onboarding is finished: the last answer may have arrived without the phone knowing. */
export function useEndOfPublicAnswers() {
  const userId = useMobileAuth().user?.id;
  useEffect(() => {
    if (userId) forgetPublicAnswers(userId).catch(() => undefined);
  }, [userId]);
}
