import { useState } from 'react';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { useScreenShows } from '@/shell/queries/ShownScreen';
import { physicianState } from '../today/physicianState';
import { useActivePlan, useLatestBundle, useLatestPlan, usePlanVersion } from '../plans/planQueries';
import { selectNutritionPlan } from './selectNutritionPlan';

type Pick = {
  /** Null for the newest version. */
  id: string | null;
  /**
   * Set only when the active plan is picked. It holds the newest version's id and state at that moment; if either
   * changes, the pick ends.
   */
  besides?: string;
  turn: number;
};

/** The version on screen: the newest, unless the member has picked another one. */
export function useShownPlan() {
  const active = useActivePlan();
  const latest = useLatestPlan();
  const { refetch: refetchBundle } = useLatestBundle();
  const isOffline = useConnectivityStatus() === 'offline';
  const [activeId, latestId] = [active.data?.id, latest.data?.id];
  const [picked, setPicked] = useState<Pick>({ id: null, turn: 0 });
  const latestState = physicianState(latest.data ?? null);
  const standing = latestId && `${latestId} ${latestState}`;
  const isOver = picked.id === latestId || (picked.besides !== undefined && picked.besides !== standing);
  const pickedId = isOver ? null : picked.id;
  const version = usePlanVersion(pickedId === activeId ? null : pickedId);

  const pick = (id: string | null) =>
    setPicked(({ turn }) => ({ id, besides: id !== null && id === activeId ? standing : undefined, turn: turn + 1 }));

  const unpickActive = () => setPicked((last) => (last.id === activeId ? { id: null, turn: last.turn + 1 } : last));

  const shows = useScreenShows();
  const [visit, setVisit] = useState({ shows, departures: 0 });
  if (shows !== visit.shows) {
    setVisit({ shows, departures: visit.departures + (shows ? 0 : 1) });
    // Leaving the page brings back the newest version. Exception: the active plan stays while a newer version awaits
    // the physician.
    const isFollowed = picked.id === activeId && latestState === 'waiting';
    if (!shows && picked.id !== null && !isFollowed) pick(null);
  }

  const newest = selectNutritionPlan(active.data ?? null, latest.data ?? null);
  const none = {
    // Null if there is no plan; undefined while that isn't known.
    data: !isOffline && active.data === null && latest.data === null ? null : undefined,
    error: latest.error ?? active.error,
    isError: latest.isError || active.isError,
    isFetching: latest.isFetching || active.isFetching,
    isPending: latest.isPending || active.isPending,
    isStale: latest.isStale || active.isStale,
    fetchStatus: active.fetchStatus === 'paused' ? active.fetchStatus : latest.fetchStatus,
    refetch: () => Promise.all([latest.refetch(), active.refetch(), refetchBundle()]),
  };
  const current = newest.isLatest ? latest : newest.plan ? active : none;

  return {
    query: pickedId === null ? current : pickedId === activeId ? active : version,
    activeId,
    pickedId,
    hasNewer: latestId !== undefined && latestId !== activeId,
    /** Neither the newest version nor the active one. */
    isHistorical: pickedId !== null && pickedId !== activeId,
    /** A React key that changes with each pick, so that no state carries over to the picked version. */
    turn: picked.turn,
    pick,
    /** Shows the newest version again if the member has picked the active plan. */
    unpickActive,
    /** How often the page has been left. */
    departures: visit.departures,
  };
}
