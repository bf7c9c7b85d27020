import { useEffect } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { forgetPublicAnswers } from './forgetPublicAnswers';
import { sendUnsentNutrition } from './unsentNutrition';

/** For the pages of members whose onboarding is finished: answers may have been left on the phone. */
export function useRestOfOnboarding() {
  const { request, user } = useMobileAuth();
  const userId = user?.id;
  useEffect(() => {
    if (!userId) return;
    // What fails now is tried again at the next start.
    forgetPublicAnswers(userId).catch(() => undefined);
    sendUnsentNutrition(userId, request).catch(() => undefined);
  }, [userId, request]);
}
