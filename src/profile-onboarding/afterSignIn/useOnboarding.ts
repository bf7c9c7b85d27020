import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { type ProductMode } from '@/core/profile/profileRecords';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useAndroidBackHandler } from '@/shell/androidBack';
import { useQuery } from '@/shell/queries/useQuery';
import { type Deed, useWrite } from '@/shell/queries/useWrite';
import { useRefreshMobileProfileStatus } from '@/shell/routing/RouteStateProvider';
import { refusalsByField, refusedAnswers } from '../answers/refusedAnswers';
import { forgetPublicAnswers } from '../course/forgetPublicAnswers';
import { type NativeOnboardingController } from '../course/NativeOnboardingController';
import { getOnboardingSteps, type OnboardingState } from '../course/onboardingState';
import { sendPublicAnswers, SpecialistReviewRequiredError } from '../course/publicAnswers';
import { onboardingErrorMessage } from './onboardingErrorMessage';
import { type Onboarding, onboardingNow, openOnboarding } from './openOnboarding';

/** What came of the answers given before the account. */
type Rest = { unsent: OnboardingState | null; failure?: unknown };

type Step = Deed<Rest | void, unknown>;

type OnboardingRun = { userId: string; cameFromQuestionnaire: boolean };

class StatusUnknownError extends Error {}

/** One run of the wizard, from its start: the member's onboarding, and what can be done with it. */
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
    // It belongs to this run alone. The draft on the phone helps out where there is no connection.
    gcTime: 0,
    staleTime: 'static',
    subscribed: true,
    networkMode: 'always',
    retry: false,
    structuralSharing: false,
  });
  const { data: started } = start;
  /** Since the first deed. */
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
    // A stale status would send the member straight back here.
    if (!(await refreshProfileStatus())) throw new StatusUnknownError();
    router.replace('/member');
  }

  /** Does the next thing with the onboarding, and shows the step to which it leads. */
  function take(step: (onboarding: Onboarding) => Step) {
    if (!onboarding) return;
    const { send, ...deed } = step(onboarding);
    const { controller, unsent } = onboarding;
    run({
      ...deed,
      async send(before, place) {
        const from = controller.getState().step;
        let rest: Rest | void;
        try {
          return (rest = await send(before, place));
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

  /** What is left of the answers given before the account goes on by itself. */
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

  /** What was sent is done, also when the service can't be read: the rest then stands in its questions. */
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

  // Of the medical answers the question itself tells.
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
          // Another choice ends what the answers before the account were given for.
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
    /** For what failed without a question to answer. */
    tryAgain: () => (outcome?.error ? run(outcome.input) : take((current) => ({ send: () => sendRest(current) }))),
    signOut,
  };
}

/** The last stage of nutrition also sends what earlier ones have asked for. */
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

/** Ends on the first page. As soon as the phone is signed out, the guard takes the wizard away and leads elsewhere. */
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
    // The phone is signed out even if the service never hears of it.
    logout().catch(() => undefined);
  };
}
