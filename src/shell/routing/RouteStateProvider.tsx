import { createContext, type ReactNode, use, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { resolvedIanaTimeZone } from '@/core/calendar/tehranTime';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { type AuthSnapshot } from '@/session/MobileAuthSession';
import { type SessionRequest } from '@/session/transport/nativeTransport';
import { loadMobileProfileStatus, type MobileProfileState, mobileProfileLoadingState } from '../profile/profileStatus';
import { updateTimezone } from '../profile/updateTimezone';
import { defaultMobileRouteSnapshot, type MobileRouteSnapshot, type SpecialistAccessSnapshot } from './routeDecision';
import { loadSpecialistAccess } from './specialistAccess';
import { forEachSpecialistRole } from './specialistRoles';

type RouteState = {
  snapshot: MobileRouteSnapshot;
  refreshProfileStatus: () => Promise<boolean>;
  refreshSpecialistAccess: () => Promise<unknown>;
};

const doNothing = async () => {};
const keepStatus = async () => true;

const RouteStateContext = createContext<RouteState>({
  snapshot: defaultMobileRouteSnapshot,
  refreshProfileStatus: keepStatus,
  refreshSpecialistAccess: doNothing,
});

export const useMobileRouteSnapshot = () => use(RouteStateContext).snapshot;

/** Reloads the profile status. Resolves to true if that worked, otherwise to false. */
export const useRefreshMobileProfileStatus = () => use(RouteStateContext).refreshProfileStatus;

export const useRefreshMobileSpecialistAccess = () => use(RouteStateContext).refreshSpecialistAccess;

export function mobileRouteSnapshotFromAuth({
  status,
  user,
  sessionExpired,
}: Pick<AuthSnapshot, 'status' | 'user' | 'sessionExpired'>): MobileRouteSnapshot['session'] {
  return { status, user, sessionExpired };
}

/** Provides a fixed snapshot, for example in tests. */
export function MobileRouteStateProvider({
  children,
  snapshot = defaultMobileRouteSnapshot,
}: {
  children: ReactNode;
  snapshot?: MobileRouteSnapshot;
}) {
  const state = useMemo(
    () => ({ snapshot, refreshProfileStatus: keepStatus, refreshSpecialistAccess: doNothing }),
    [snapshot],
  );
  return <RouteStateContext value={state}>{children}</RouteStateContext>;
}

const ALL_LOADING: SpecialistAccessSnapshot = forEachSpecialistRole(() => 'loading');
const ALL_DENIED: SpecialistAccessSnapshot = forEachSpecialistRole(() => 'denied');

export function MobileRouteStateProviderFromAuth({ children }: { children: ReactNode }) {
  const { request, status, user, sessionExpired } = useMobileAuth();
  const userId = status === 'signed_in' && user ? user.id : null;

  const profile = useUserLoad(userId, request, loadMobileProfileStatus, isResolved);
  const access = useUserLoad(userId, request, loadSpecialistAccess);
  useTimeZoneWrite(userId, request, profile.appliedLoads);

  const profileState = profile.value ?? mobileProfileLoadingState;
  const specialistAccess = access.value ?? (userId ? ALL_LOADING : ALL_DENIED);
  const { refresh: reloadProfile } = profile;
  const refreshProfileStatus = useCallback(async () => (await reloadProfile())?.status === 'resolved', [reloadProfile]);
  const state = useMemo(
    () => ({
      snapshot: {
        session: mobileRouteSnapshotFromAuth({ status, user, sessionExpired }),
        profile: profileState,
        specialistAccess,
      },
      refreshProfileStatus,
      refreshSpecialistAccess: access.refresh,
    }),
    [status, user, sessionExpired, profileState, specialistAccess, refreshProfileStatus, access.refresh],
  );
  return <RouteStateContext value={state}>{children}</RouteStateContext>;
}

const SESSION_LOADING: MobileRouteSnapshot['session'] = { status: 'loading', user: null };

/**
 * While `isHolding`, the guards inside show their loading state. The stack stays mounted, because otherwise the router
 * would forget the open page.
 */
export function RouteHold({ children, isHolding }: { children: ReactNode; isHolding: boolean }) {
  const state = use(RouteStateContext);
  const heldState = useMemo(() => ({ ...state, snapshot: { ...state.snapshot, session: SESSION_LOADING } }), [state]);
  return <RouteStateContext value={isHolding ? heldState : state}>{children}</RouteStateContext>;
}

/** A resolved profile is kept during a reload and after a failed one. Otherwise the member area would unmount. */
const isResolved = ({ status }: MobileProfileState) => status === 'resolved';

const never = () => false;

/**
 * Loads a value when a user signs in, and again on `refresh`. `isLasting` tells which values are kept during a reload
 * and after a failed one.
 */
function useUserLoad<T>(
  userId: string | null,
  request: SessionRequest,
  load: (request: SessionRequest) => Promise<T>,
  isLasting: (value: T) => boolean = never,
) {
  const [known, setKnown] = useState<{ userId: string; value: T } | null>(null);
  const [appliedLoads, setAppliedLoads] = useState(0);
  const lastLoad = useRef<{ userId: string; outcome: Promise<T> } | null>(null);

  const run = useCallback(
    async (loadedUserId: string): Promise<T | undefined> => {
      const thisLoad = { userId: loadedUserId, outcome: load(request) };
      lastLoad.current = thisLoad;
      const value = await thisLoad.outcome;
      const winner = lastLoad.current;
      if (winner !== thisLoad) return winner?.userId === loadedUserId ? winner.outcome : undefined;
      setKnown((current) =>
        current && isLasting(current.value) && !isLasting(value) ? current : { userId: loadedUserId, value },
      );
      setAppliedLoads((count) => count + 1);
      return value;
    },
    [request, load, isLasting],
  );

  useEffect(() => {
    if (userId === null) return;
    void run(userId);
    return () => {
      lastLoad.current = null;
      setKnown(null);
    };
  }, [userId, run]);

  const refresh = useCallback(async () => {
    // Refreshes for the current user: the call may come from an earlier user's screen.
    const currentUserId = lastLoad.current?.userId;
    if (currentUserId === undefined) return undefined;
    setKnown((current) => (current && isLasting(current.value) ? current : null));
    return run(currentUserId);
  }, [run, isLasting]);

  return { value: known?.userId === userId ? known?.value : undefined, appliedLoads, refresh };
}

/**
 * Saves the time zone in the profile after each sign-in or start of the app, and when the zone has changed. Retries a
 * failed write after the next profile load.
 */
function useTimeZoneWrite(userId: string | null, request: SessionRequest, appliedProfileLoads: number) {
  const writtenKey = useRef<string | null>(null);
  // Not called for visitors: the first call takes some 30 ms in a browser, which would delay their first screen.
  const zone = userId && resolvedIanaTimeZone();

  useEffect(() => {
    const key = zone && `${userId}:${zone}`;
    if (writtenKey.current === key) return;
    writtenKey.current = key;
    if (!zone) return;
    updateTimezone(request, zone).catch(() => {
      if (writtenKey.current === key) writtenKey.current = null;
    });
  }, [userId, zone, request, appliedProfileLoads]);
}
