import { type QueryClient, useMutation, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { isRefusal, writeOnce } from '@/core/errors/lostAnswers';
import { type SessionDownload, type SessionRequest, type SessionUpload } from '@/session/transport/nativeTransport';
import { useApi } from '@/session/useApi';
import { nutritionKeys, programTimelineKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useLocalDate } from '@/shell/useLocalDate';
import { useProgramTimeline } from '@/workouts/timeline/useProgramTimeline';
import { createNutritionPlanApi, type NutritionPlanStart } from './nutritionPlanApi';
import {
  type NutritionPlan,
  type NutritionPlanBundle,
  type NutritionPlanGenerationResult,
  type NutritionPlanMeal,
  type NutritionPlanRole,
} from './nutritionPlanRecords';

const createPlans = (request: SessionRequest, _upload: SessionUpload, download: SessionDownload) =>
  createNutritionPlanApi(request, download);

export const useNutritionPlanApi = () => useApi(createPlans);

/** The plan that the member follows. */
export function useActivePlan() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.plan('active'), queryFn: api.getActive });
}

/** The newest version, which may still wait for its physician or its start. */
export function useLatestPlan() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.plan('latest'), queryFn: api.getLatest });
}

export function useLatestBundle() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.latestBundle(), queryFn: api.getLatestBundle });
}

export function usePlanHistory() {
  const api = useNutritionPlanApi();
  return useQuery({ queryKey: nutritionKeys.plans(), queryFn: api.getHistory });
}

/** One version by its id; asks for nothing without one. */
export function usePlanVersion(planId: string | null) {
  const api = useNutritionPlanApi();
  return useQuery({
    queryKey: nutritionKeys.plan(planId ?? 'selected'),
    queryFn: () => api.get(planId!),
    enabled: planId !== null,
  });
}

/** Where the member stands today; asked for anew when a new day begins. */
export function useTodaysTimeline() {
  const timeline = useProgramTimeline();
  const { refetch } = timeline;
  const date = useLocalDate();
  const askedOn = useRef(date);
  useEffect(() => {
    if (askedOn.current === date) return;
    askedOn.current = date;
    void refetch({ cancelRefetch: false });
  }, [date, refetch]);
  return timeline;
}

/** What a new, chosen, started or changed plan moves: which versions there are, and the member's day. */
function refreshPlans(queryClient: QueryClient) {
  const stale = [
    nutritionKeys.plan('active'),
    nutritionKeys.plan('latest'),
    nutritionKeys.latestBundle(),
    nutritionKeys.plans(),
    programTimelineKeys.all,
  ];
  return Promise.all(stale.map((queryKey) => queryClient.invalidateQueries({ queryKey })));
}

function keepPlan(queryClient: QueryClient, plan: NutritionPlan, ...places: ('active' | 'latest')[]) {
  for (const place of [plan.id, ...places]) queryClient.setQueryData(nutritionKeys.plan(place), plan);
}

export function useGeneratePlan(onGenerated: (result: NutritionPlanGenerationResult) => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: api.generate,
    onSuccess: (result) => {
      onGenerated(result);
      return refreshPlans(queryClient);
    },
    // The answer may have got lost after the plan was made; another try then makes no second one.
    onError: () => void refreshPlans(queryClient),
  });
}

const chosenPlan = (bundle: NutritionPlanBundle | null, role: NutritionPlanRole) =>
  bundle?.selected_plan_role === role ? bundle[`${role}_plan`] : null;

export function useSelectBundle(onSelected: () => void) {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: ({ bundleId, role }: { bundleId: string; role: NutritionPlanRole }) =>
      writeOnce(
        async () => (await api.selectBundle(bundleId, { selected_plan_role: role })).plan,
        async () => chosenPlan(await api.getLatestBundle(), role),
        (plan) => plan !== null,
      ),
    onSuccess: (plan) => {
      onSelected();
      if (plan) {
        keepPlan(queryClient, plan, 'latest', ...(plan.lifecycle_status === 'active' ? (['active'] as const) : []));
      }
      return refreshPlans(queryClient);
    },
  });
}

export function useStartPlan() {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return useMutation({
    mutationFn: ({ planId, ...start }: NutritionPlanStart & { planId: string }) => api.startPlan(planId, start),
    onSuccess: (plan) => {
      keepPlan(queryClient, plan, 'active', 'latest');
      return refreshPlans(queryClient);
    },
    // The answer may have got lost after the plan had started.
    onError: () => void refreshPlans(queryClient),
  });
}

/**
 * Edits a plan. Where only the answer got lost, the edit has made a revision that nobody knew before; after a refusal that
 * would be somebody else's.
 */
export function useEditPlan() {
  const api = useNutritionPlanApi();
  const queryClient = useQueryClient();
  return async (edit: () => Promise<NutritionPlan>): Promise<NutritionPlan> => {
    const known = queryClient.getQueryData<NutritionPlan | null>(nutritionKeys.plan('latest'));
    try {
      return await edit();
    } catch (error) {
      const latest = known && !isRefusal(error) && (await api.getLatest().catch(() => null));
      if (!latest || latest.id === known.id) throw error;
      return latest;
    }
  };
}

/** Takes in the revision that an edit has made of a plan. */
export function useKeepEditedPlan() {
  const queryClient = useQueryClient();
  return (plan: NutritionPlan, editedPlanId: string) => {
    const active = queryClient.getQueryData<NutritionPlan | null>(nutritionKeys.plan('active'));
    const isFollowed = active?.id === editedPlanId && plan.lifecycle_status === 'active';
    keepPlan(queryClient, plan, 'latest', ...(isFollowed ? (['active'] as const) : []));
    void refreshPlans(queryClient);
  };
}

/** For an edit that failed: its answer may have got lost, or somebody else has changed the plan. */
export function useRefreshPlans() {
  const queryClient = useQueryClient();
  return () => void refreshPlans(queryClient);
}

/** Changes one meal of a plan wherever the plan is kept, so that it still shows after leaving and coming back. */
export function useChangeKeptMeal(planId: string) {
  const queryClient = useQueryClient();
  return async (mealId: string, change: Partial<NutritionPlanMeal>) => {
    const copies = {
      queryKey: nutritionKeys.plan('').slice(0, 2),
      predicate: ({ state }: { state: { data?: unknown } }) => (state.data as NutritionPlan | null)?.id === planId,
    };
    // A fetch under way may not know of it yet and would take it back.
    await queryClient.cancelQueries(copies);
    queryClient.setQueriesData<NutritionPlan>(copies, (plan) => plan && withMeal(plan, mealId, change));
  };
}

const withMeal = (plan: NutritionPlan, mealId: string, change: Partial<NutritionPlanMeal>): NutritionPlan => ({
  ...plan,
  days: plan.days.map((day) => ({
    ...day,
    meals: day.meals.map((meal) => (meal.id === mealId ? { ...meal, ...change } : meal)),
  })),
});
