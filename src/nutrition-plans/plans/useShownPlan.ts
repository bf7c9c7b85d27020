import { useState } from 'react';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { type NutritionPlan } from './nutritionPlanRecords';
import { selectNutritionPlan } from './nutritionPlanRules';
import { useActivePlan, useLatestPlan, usePlanVersion } from './planQueries';

/** Which version the member looks at: the newest, unless another one was picked from the history. */
export function useShownPlan() {
  const active = useActivePlan();
  const latest = useLatestPlan();
  const isOffline = useConnectivityStatus() === 'offline';
  const activeId = active.data?.id;
  const [picked, setPicked] = useState({ id: null as string | null, turn: 0 });
  const pickedId = picked.id === latest.data?.id ? null : picked.id;
  const version = usePlanVersion(pickedId === activeId ? null : pickedId);

  const newest = selectNutritionPlan(active.data ?? null, latest.data ?? null).plan;
  // That there is no plan is only known once both have said so.
  const isKnownAbsent = !isOffline && active.data === null && latest.data === null;
  const current = {
    data: newest ?? (isKnownAbsent ? null : undefined),
    error: latest.error ?? active.error,
    isError: latest.isError || active.isError,
    isFetching: latest.isFetching || active.isFetching,
    isPending: latest.isPending || active.isPending,
    isStale: latest.isStale || active.isStale,
    refetch: () => Promise.all([latest.refetch(), active.refetch()]),
  };
  const pickedQuery = pickedId === activeId ? active : version;

  return {
    query: pickedId === null ? current : pickedQuery,
    latest,
    activeId,
    pickedId,
    /** Neither the newest nor the one that is followed. */
    isHistorical: pickedId !== null && pickedId !== activeId,
    /** Changes with each version that is opened, so that nothing of the one before is taken for the new one's. */
    turn: picked.turn,
    /** Null goes back to the newest. */
    pick: (id: string | null) => setPicked(({ turn }) => ({ id, turn: turn + 1 })),
    /** Stays with a picked plan when an edit gives it another id. */
    follow: (from: string, { id }: NutritionPlan) =>
      setPicked((before) => (before.id === from ? { ...before, id } : before)),
  };
}
