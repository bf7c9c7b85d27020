import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { type ProductMode } from '@/core/profile/profileRecords';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useQuery } from '@/shell/queries/useQuery';
import { type Write, useWrite } from '@/shell/queries/useWrite';
import { useRefreshMobileProfileStatus } from '@/shell/routing/RouteStateProvider';
import { refusalsByField, refusedAnswers } from '../answers/refusedAnswers';
import { forgetPublicAnswers } from '../course/forgetPublicAnswers';
import { type NativeOnboardingController } from '../course/NativeOnboardingController';
import { getOnboardingSteps, type OnboardingState } from '../course/onboardingState';
import { sendPublicAnswers, SpecialistReviewRequiredError } from '../course/publicAnswers';
import { onboardingErrorMessage } from './onboardingErrorMessage';
import { type Onboarding, onboardingNow, openOnboarding } from './openOnboarding';

/** The result of sending the public questionnaire's answers: what is still unsent, and the error. */
type Rest = { unsent: OnboardingState | null; failure?: unknown };

type Step = Write<Rest | void, unknown>;

type OnboardingRun = { userId: string; cameFromQuestionnaire: boolean };

class StatusUnknownError extends Error {}

export function useOnboarding({ userId, cameFromQuestionnaire }: OnboardingRun) {
  const { request } = useMobileAuth();
  const refreshProfileStatus = useRefreshMobileProfileStatus();
  const router = useRouter();
  const start = useQuery({
    queryKey: ['onboarding', userId, cameFromQuestionnaire],
    async queryFn({ signal }) {
      const opened = await openOnboarding({
        userId,
        request: (options) => request({ signal, ...options }),
        cameFromQuestionnaire,
      });
      if (signal.aborted) opened.close();
      return opened;
    },
    // Runs once each time the wizard opens. It also runs offline, because it can resume a draft from the phone.
    gcTime: 0,
    staleTime: 'static',
    subscribed: true,
    networkMode: 'always',
    retry: false,
    structuralSharing: false,
  });
  const { data: started } = start;
  /** The state after the latest write; null before the first one. */
  const [latest, setLatest] = useState<Onboarding | null>(null);
  const onboarding = latest ?? started ?? null;
  const { run, isBusy, outcome } = useWrite((step: Step) => step, { subject: 'onboarding' });
  const signOut = useSignOut();

  const leaveIfDone = useEffectEvent(({ controller, failure }: NonNullable<typeof started>) => {
    if (cameFromQuestionnaire && !failure && isForTraining(controller)) run({ send: leave });
  });
  useEffect(() => {
    if (!started) return;
    leaveIfDone(started);
    return started.close;
  }, [started]);

  async function leave() {
    // With a stale status, the route guard would send the member straight back here.
    if (!(await refreshProfileStatus())) throw new StatusUnknownError();
    router.replace('/member');
  }

  /** Runs a write on the onboarding and shows the step that it leads to. */
  function take(step: (onboarding: Onboarding) => Step) {
    if (!onboarding) return;
    const { send, ...write } = step(onboarding);
    const { controller, unsent } = onboarding;
    run({
      ...write,
      async send(before, caller) {
        const from = controller.getState().step;
        let rest: Rest | void;
        try {
          return (rest = await send(before, caller));
        } catch (error) {
          await leadToRefusal(controller, error);
          throw error;
        } finally {
          if (controller.getState().step !== from) await controller.readStage();
          setLatest(onboardingNow(controller, rest! ? rest.unsent : unsent));
        }
      },
    });
  }

  /** Continues to send the public questionnaire's answers, if any are left. */
  async function sendRest({ controller, unsent }: Onboarding): Promise<Rest | void> {
    if (!unsent || controller.isBlocked) return;
    const rest = await sendPublicAnswers(controller, userId);
    if (rest.failure instanceof SpecialistReviewRequiredError) return { unsent: rest.unsent };
    if (rest.failure || !isForTraining(controller)) return rest;
    return leave().then(
      () => rest,
      (failure) => ({ ...rest, failure }),
    );
  }

  /** If `sendRest` throws, no error shows, because the answer that the member has just given is already saved. */
  const goOn = (current: Onboarding) => sendRest(current).catch(() => undefined);

  const saveStage = (save: (controller: NativeOnboardingController) => Promise<unknown>) =>
    take((current) => ({
      send: async () => {
        await save(current.controller);
        return goOn(current);
      },
      isRepeatable: true,
    }));

  function goBack(): boolean {
    if (!onboarding) return false;
    const { step } = onboarding.state;
    if (isBusy) return true;
    if (step === 'product_mode' || step === 'complete') return false;
    take(({ controller }) => ({ send: async () => void (await controller.goBack()) }));
    return true;
  }

  useAndroidBackHandler('wizard', goBack, onboarding !== null);

  // `SafetyStage` shows a required specialist review, so it is no error here.
  const isAboutStart = !latest && !isBusy && !(started?.failure instanceof SpecialistReviewRequiredError);
  const failure = outcome?.error ?? outcome?.reply?.failure ?? (isAboutStart ? started?.failure : null);
  const refused = useMemo(() => refusalsByField(failure), [failure]);
  return {
    start,
    onboarding,
    message: failure ? messageOf(failure) : null,
    refused,
    busy: isBusy,
    goBack,
    saveStage,
    selectMode: (mode: ProductMode) =>
      take((current) => ({
        send: async () => {
          await current.controller.selectProductMode(mode);
          if (current.unsent && current.unsent.mode !== mode) await forgetPublicAnswers(userId);
          return goOn(current);
        },
        isRepeatable: true,
      })),
    complete: () =>
      take(({ controller }) => ({
        send: async () => {
          await controller.complete();
          await leave();
        },
      })),
    leave: () => run({ send: leave }),
    /** Repeats the last failed write. If there is none, continues to send the public questionnaire's answers. */
    tryAgain: () => (outcome?.error ? run(outcome.input) : take((current) => ({ send: () => sendRest(current) }))),
    signOut,
  };
}

/** Goes back to the earliest stage that has a rejected answer. */
async function leadToRefusal(controller: NativeOnboardingController, error: unknown) {
  const steps = getOnboardingSteps(controller.getState().mode);
  const refused = refusedAnswers(error).map(({ stage }) => steps.indexOf(stage));
  const first = Math.min(...refused.filter((index) => index > 0));
  while (Number.isFinite(first) && steps.indexOf(controller.getState().step) > first) await controller.goBack();
}

const isForTraining = (controller: NativeOnboardingController) => {
  const { mode, step } = controller.getState();
  return mode === 'training' && step === 'complete';
};

const messageOf = (failure: unknown) =>
  failure instanceof StatusUnknownError
    ? 'وضعیت پروفایلت دریافت نشد. اتصال را بررسی کن و دوباره تلاش کن.'
    : onboardingErrorMessage(failure);

/**
 * Returns a function that signs out. The route guard then opens the sign-in page, which the effect's cleanup replaces
 * with the landing page.
 */
function useSignOut() {
  const { logout } = useMobileAuth();
  const router = useRouter();
  const isLeaving = useRef(false);
  useEffect(
    () => () => {
      if (isLeaving.current) setTimeout(() => router.replace('/'));
    },
    [router],
  );
  return () => {
    isLeaving.current = true;
    // `logout` signs the phone out even if its request fails.
    logout().catch(() => undefined);
  };
}
