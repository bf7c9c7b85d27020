import { useEffect } from 'react';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { forgetPublicAnswers } from './forgetPublicAnswers';
import { sendUnsentNutrition } from './unsentNutrition';

/** After the onboarding, deletes the public questionnaire's answers and repeats nutrition requests that failed. */
export function useRestOfOnboarding() {
  const { request, user } = useMobileAuth();
  const userId = user?.id;
  useEffect(() => {
    if (!userId) return;
    // Errors are ignored, because the next start of the app tries again.
    forgetPublicAnswers(userId).catch(() => undefined);
    sendUnsentNutrition(userId, request).catch(() => undefined);
  }, [userId, request]);
}
