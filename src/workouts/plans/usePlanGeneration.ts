import { useQueryClient } from '@tanstack/react-query';
import { ApiError, UnknownOutcomeError } from '@/core/errors/apiError';
import { useApi } from '@/session/useApi';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { profileKeys, workoutKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useWrite } from '@/shell/queries/useWrite';
import { createProfileApi } from '@/shell/profile/profileApi';
import { useLocalDate } from '@/shell/useLocalDate';
import { useCurrentOutcome } from '@/shell/queries/useCurrentOutcome';
import { type ShownPlan } from './useShownPlan';
import { useWorkoutPlanApi } from './workoutPlanQueries';
import { type WorkoutGenerationResult, type WorkoutPlan } from './workoutPlanRecords';
import { classifyWorkoutGenerationError } from './workoutPlanRules';

const PROBE_INTERVAL = 30_000;
const NETWORK_NOTICE = 'agent_network_unavailable';

/** A mutex: no plan can be generated while the member's choice of the generation method is being saved. */
const SUBJECT = { subject: 'workout generation' };

export function usePlanGeneration({ currentId, showGenerated }: ShownPlan) {
  const api = useWorkoutPlanApi();
  const queryClient = useQueryClient();

  const { run, running, isBusy, outcome } = useWrite<string | null, WorkoutGenerationResult>((earlierId) => {
    // Only `proof` needs the history, so the request doesn't wait for it.
    const earlier = api.getHistory().catch(() => null);
    return {
      send: () => api.generate(earlierId ?? undefined),
      // If the response was lost: the new plan is the one that wasn't in the history before.
      async proof() {
        const [before, now] = await Promise.all([earlier, api.getHistory()]);
        const made = now.find(({ id }) => before?.every((known) => known.id !== id));
        return made && { plan: await api.get(made.id), notice_code: null };
      },
      onDone({ plan }) {
        if (plan.status === 'failed') return;
        queryClient.setQueryData(workoutKeys.plan(plan.id), plan);
        if (plan.status === 'active') queryClient.setQueryData(workoutKeys.plan('active'), plan);
        queryClient.setQueryData<WorkoutPlan[]>(workoutKeys.plans(), (before = []) => [
          plan,
          ...before.filter(({ id }) => id !== plan.id),
        ]);
        showGenerated(plan.id);
      },
    };
  }, SUBJECT);
  // A message such as "the last plan is too new" is outdated the next day.
  const timely = useCurrentOutcome(outcome, useLocalDate());
  // If the response was lost but the page already shows the new plan, there is no error to show.
  const isSeen = outcome?.error instanceof UnknownOutcomeError && outcome.input !== currentId;
  const isWithoutNetwork = useMissingNetwork(outcome?.reply?.notice_code === NETWORK_NOTICE ? outcome.at : null);

  return {
    start: () => run(currentId),
    isRunning: running !== undefined,
    /** Another write with the same `SUBJECT` is pending. */
    isHeldBack: isBusy && running === undefined,
    failure: timely && !isSeen ? generationFailure(timely) : null,
    notice: isWithoutNetwork ? messageFor(codedError(503, NETWORK_NOTICE)) : null,
  };
}

export type PlanGeneration = ReturnType<typeof usePlanGeneration>;

/** Once a response reports that the service's AI is offline, polls until it is online again. */
function useMissingNetwork(toldAt: number | null) {
  const { isAiNetworkUnavailable } = useWorkoutPlanApi();
  const { data } = useQuery({
    queryKey: [...workoutKeys.all, 'ai-network', toldAt],
    queryFn: isAiNetworkUnavailable,
    enabled: toldAt !== null,
    initialData: true,
    staleTime: PROBE_INTERVAL,
    refetchInterval: ({ state }) => state.data !== false && PROBE_INTERVAL,
  });
  return toldAt !== null && data !== false;
}

const codedError = (status: number, code: string) => new ApiError(status, '', undefined, code);

const messageFor = (error: unknown) =>
  mobileRequestErrorMessage(error, 'ساخت برنامه انجام نشد. وضعیت پروفایل و اتصال اینترنت را بررسی کن.');

type GenerationEnd = { at: number; error?: unknown; reply?: WorkoutGenerationResult };

function generationFailure({ at, error, reply }: GenerationEnd) {
  if (reply && reply.plan.status !== 'failed') return null;
  const kind = reply ? 'failed' : classifyWorkoutGenerationError(error);
  return {
    at,
    message: messageFor(reply ? codedError(500, 'WORKOUT_GENERATION_FAILED') : error),
    variant: kind === 'unsupported' ? ('warning' as const) : ('danger' as const),
    canRetry: kind === 'unsupported' || kind === 'failed',
  };
}

export function useSaveGenerationMethod() {
  const api = useApi(createProfileApi);
  const queryClient = useQueryClient();
  return useWrite(
    (method: string) => ({
      async send() {
        const profile = await api.updateProfile({ workout_generation_method: method });
        return { ...profile, workout_generation_method: profile.workout_generation_method ?? method };
      },
      isRepeatable: true,
      onDone: (profile) => queryClient.setQueryData(profileKeys.current(), profile),
    }),
    SUBJECT,
  );
}
