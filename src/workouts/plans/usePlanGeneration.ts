import { useEffect, useState } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import {
  FailedPlanError,
  useGenerateWorkoutPlan,
  useSaveGenerationMethod,
  useWorkoutPlanApi,
} from './workoutPlanQueries';
import { classifyWorkoutGenerationError } from './workoutPlanRules';

const PROBE_INTERVAL = 30_000;
const NETWORK_NOTICE = 'agent_network_unavailable';

const messageOptions = { audience: 'member', context: 'workout_generation' } as const;

/** Has a new plan made. The service's word that its AI has no connection stays until the connection is back. */
export function usePlanGeneration() {
  const generation = useGenerateWorkoutPlan();
  const method = useSaveGenerationMethod();
  const [hasNetworkNotice, setHasNetworkNotice] = useState(false);
  useAiNetworkProbe(hasNetworkNotice, () => setHasNetworkNotice(false));

  return {
    start() {
      // The plan is written by whoever is chosen when it begins.
      if (generation.isPending || method.isPending) return;
      setHasNetworkNotice(false);
      generation.mutate(undefined, {
        onSuccess: ({ notice_code }) => setHasNetworkNotice(notice_code === NETWORK_NOTICE),
      });
    },
    method,
    isRunning: generation.isPending,
    plan: generation.data?.plan,
    failure: generation.isError ? generationFailure(generation.error) : null,
    notice: hasNetworkNotice ? mobileRequestErrorMessage(codedError(503, NETWORK_NOTICE), '', messageOptions) : null,
  };
}

export type PlanGeneration = ReturnType<typeof usePlanGeneration>;

function useAiNetworkProbe(isNeeded: boolean, onRecovered: () => void) {
  const { isAiNetworkUnavailable } = useWorkoutPlanApi();
  const [recover] = useState(() => onRecovered);
  useEffect(() => {
    if (!isNeeded) return;
    let isStopped = false;
    const probe = () =>
      isAiNetworkUnavailable().then(
        (isUnavailable) => isUnavailable === false && !isStopped && recover(),
        () => undefined,
      );
    const timer = setInterval(probe, PROBE_INTERVAL);
    return () => {
      isStopped = true;
      clearInterval(timer);
    };
  }, [isNeeded, isAiNetworkUnavailable, recover]);
}

const codedError = (status: number, code: string) => new ApiError(status, '', undefined, code);

function generationFailure(error: unknown) {
  const isFailedPlan = error instanceof FailedPlanError;
  const kind = isFailedPlan ? 'failed' : classifyWorkoutGenerationError(error);
  return {
    message: mobileRequestErrorMessage(
      isFailedPlan ? codedError(500, 'WORKOUT_GENERATION_FAILED') : error,
      'ساخت برنامه انجام نشد. وضعیت پروفایل و اتصال اینترنت را بررسی کن.',
      messageOptions,
    ),
    variant: kind === 'unsupported' ? ('warning' as const) : ('danger' as const),
    canRetry: kind === 'unsupported' || kind === 'failed',
  };
}
