import { useState } from 'react';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { useScreenShows } from '@/shell/queries/ShownScreen';
import { selectNutritionPlan } from './selectNutritionPlan';
import { physicianState } from '../today/physicianState';
import { useActivePlan, useLatestBundle, useLatestPlan, usePlanVersion } from '../plans/planQueries';

type Pick = {
  /** Null for the newest version, whichever that is. */
  id: string | null;
  /**
   * The followed plan was picked while this newer one stood so with its physician. An edit makes a newer one still, and
   * ends the pick as the physician's answer does.
   */
  besides?: string;
  turn: number;
};

/** Which version the member looks at: the newest, unless another one was picked since the page was opened. */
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

  const leaveFollowed = () => setPicked((last) => (last.id === activeId ? { id: null, turn: last.turn + 1 } : last));

  const shows = useScreenShows();
  const [visit, setVisit] = useState({ shows, departures: 0 });
  if (shows !== visit.shows) {
    setVisit({ shows, departures: visit.departures + (shows ? 0 : 1) });
    // A draft that no physician has seen takes nobody's meals away.
    const isFollowed = picked.id === activeId && latestState === 'waiting';
    if (!shows && picked.id !== null && !isFollowed) pick(null);
  }

  const newest = selectNutritionPlan(active.data ?? null, latest.data ?? null);
  const none = {
    // That there is no plan is only known once both have said so.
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
    /** Neither the newest nor the one that is followed. */
    isHistorical: pickedId !== null && pickedId !== activeId,
    /** Changes with each version that is opened, so that nothing of the one before is taken for the new one's. */
    turn: picked.turn,
    pick,
    /** Ends the look at the followed plan only. */
    leaveFollowed,
    /** How often the page has been left. */
    departures: visit.departures,
  };
}
