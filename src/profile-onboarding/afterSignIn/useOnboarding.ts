import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type ProductMode } from '@/core/profile/profileRecords';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useRefreshMobileProfileStatus } from '@/shell/routing/RouteStateProvider';
import { type NativeOnboardingController } from '../course/NativeOnboardingController';
import { type OnboardingState } from '../course/onboardingState';
import { forgetPublicAnswers } from '../course/forgetPublicAnswers';
import { sendPublicAnswers, SpecialistReviewRequiredError } from '../course/publicAnswers';
import { onboardingErrorMessage } from './onboardingErrorMessage';
import { openOnboarding, type StartedOnboarding } from './openOnboarding';

type Onboarding = {
  controller: NativeOnboardingController;
  state: OnboardingState;
  /** Answers given before the account that it hasn't received yet. */
  unsent: OnboardingState | null;
};

type OnboardingRun = { userId: string; cameFromQuestionnaire: boolean };

/** One run of the wizard, from its start: the member's onboarding, and what can be done with it. */
export function useOnboarding({ userId, cameFromQuestionnaire }: OnboardingRun) {
  const { request, logout } = useMobileAuth();
  const refreshProfileStatus = useRefreshMobileProfileStatus();
  const router = useRouter();
  const [onboarding, setOnboarding] = useState<Onboarding | null>(null);
  const [message, setMessage] = useState<string | null>(null);
  const [isBlocked, setIsBlocked] = useState(false);
  const [busy, setBusy] = useState(false);
  // A second press can come before the screen shows that the first one is at work.
  const isRunning = useRef(false);

  const showStart = useEffectEvent(({ controller, unsent, failure }: StartedOnboarding) => {
    const state = controller.getState();
    setOnboarding({ controller, state, unsent });
    setIsBlocked(controller.isBlocked);
    if (failure instanceof SpecialistReviewRequiredError) return;
    if (failure !== undefined) setMessage(onboardingErrorMessage(failure));
    else if (cameFromQuestionnaire && state.mode === 'training' && state.step === 'complete') void run(leave);
  });

  useEffect(() => {
    let isCurrent = true;
    const { begun, close } = openOnboarding({ userId, request, cameFromQuestionnaire });
    begun.then(
      (started) => isCurrent && showStart(started),
      (error) => isCurrent && setMessage(onboardingErrorMessage(error)),
    );
    return () => {
      isCurrent = false;
      close();
    };
  }, [userId, request, cameFromQuestionnaire]);

  /** One operation at a time; others are passed over. */
  async function run(operation: () => Promise<unknown>) {
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    setMessage(null);
    try {
      await operation();
    } catch (error) {
      setMessage(onboardingErrorMessage(error));
    } finally {
      isRunning.current = false;
      setBusy(false);
    }
  }

  async function leave() {
    // A stale status would send the member straight back here.
    if (await refreshProfileStatus()) router.replace('/member');
    else setMessage('وضعیت پروفایلت دریافت نشد. اتصال را بررسی کن و دوباره تلاش کن.');
  }

  type Operation = (controller: NativeOnboardingController) => Promise<OnboardingState>;

  /** Runs an operation of the controller and shows the step to which it leads. */
  async function move(operation: Operation) {
    if (!onboarding) return;
    const state = await operation(onboarding.controller);
    setOnboarding({ ...onboarding, state });
    setIsBlocked(onboarding.controller.isBlocked);
  }

  /** The same for answers; what is left of those given before the account follows them by itself. */
  const advance = (operation: Operation) =>
    run(async () => {
      await move(operation);
      if (onboarding?.unsent && !onboarding.controller.isBlocked) await sendRest(onboarding.controller);
    });

  async function sendRest(controller: NativeOnboardingController) {
    const { unsent, failure } = await sendPublicAnswers(controller, userId);
    const state = controller.getState();
    setOnboarding({ controller, state, unsent });
    setIsBlocked(controller.isBlocked);
    if (failure && !(failure instanceof SpecialistReviewRequiredError)) throw failure;
    if (state.step === 'complete') await leave();
  }

  function goBack(): boolean {
    if (!onboarding) return false;
    if (isRunning.current) return true;
    const { step } = onboarding.state;
    if (step === 'product_mode' || step === 'complete') return false;
    void run(() => move((controller) => controller.goBack()));
    return true;
  }

  useAndroidBackHandler('wizard', goBack, onboarding !== null);

  return {
    onboarding,
    message,
    busy,
    isBlocked,
    advance,
    goBack,
    selectMode: (mode: ProductMode) =>
      advance(async (controller) => {
        // Another choice ends what the answers before the account were given for.
        if (onboarding?.unsent && onboarding.unsent.mode !== mode) await forgetPublicAnswers(userId);
        return controller.selectProductMode(mode);
      }),
    saveSafety: (safety: Parameters<NativeOnboardingController['saveNutritionSafety']>[0]) =>
      advance(async (controller) => {
        const { state } = await controller.saveNutritionSafety(safety);
        return state;
      }),
    complete: () =>
      run(async () => {
        if (!onboarding) return;
        setOnboarding({ ...onboarding, state: await onboarding.controller.complete() });
        await leave();
      }),
    leave: () => run(leave),
    /** For what failed without a question to answer. */
    tryAgain: () => run(async () => onboarding && sendRest(onboarding.controller)),
    signOut: () =>
      run(async () => {
        const startedAt = Date.now();
        await logout();
        // The phone is signed out long before a slow service knows it; by then somebody may be signing in again.
        if (Date.now() - startedAt < 1000) router.replace('/');
      }),
  };
}
