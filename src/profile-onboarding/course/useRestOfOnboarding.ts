import { useEffect } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { forgetPublicAnswers } from './forgetPublicAnswers';
import { sendUnsentNutrition } from './unsentNutrition';

/** For members with a finished onboarding: deletes or sends the answers that it may have left on the phone. */
export function useRestOfOnboarding() {
  const { request, user } = useMobileAuth();
  const userId = user?.id;
  useEffect(() => {
    if (!userId) return;
    // Errors are ignored, because the next start tries again.
    forgetPublicAnswers(userId).catch(() => undefined);
    sendUnsentNutrition(userId, request).catch(() => undefined);
  }, [userId, request]);
}
