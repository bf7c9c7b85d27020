import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { readSecret } from '@/platform/secureStore';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { onboardingRoute, PUBLIC_ONBOARDING_SOURCE } from '@/session/signIn/onboardingSource';
import { publicDraftName } from './publicDraftName';
import { sendUnsentNutrition } from './unsentNutrition';

/** For the pages of members whose onboarding is finished: the last answers may have got stuck on the phone. */
export function useRestOfOnboarding() {
  const { request, user } = useMobileAuth();
  const router = useRouter();
  const userId = user?.id;
  // The onboarding sends what the member has answered anew before signing in, and leads back.
  const goOn = useEffectEvent(() => router.replace(onboardingRoute(PUBLIC_ONBOARDING_SOURCE)));
  useEffect(() => {
    if (!userId) return;
    // What fails now is tried again at the next start.
    readSecret(publicDraftName(userId)).then(
      (answers) => answers && goOn(),
      () => undefined,
    );
    sendUnsentNutrition(userId, request).catch(() => undefined);
  }, [userId, request]);
}
