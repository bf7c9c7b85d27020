/*
 * Turns raw network states into a three-way status and keeps the latest one for the app. Each
 * state enters through `update`, which replaces the snapshot, informs `setOnline`, logs a change
 * of status and then calls the listeners. The shared instance at the end gets nothing from the
 * network until `start` is called on it, and its status is `unknown` until the first update.
 */
import { onlineManager } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import { type NetworkState, subscribeToNetworkState } from '@/platform/network';
import { logDevelopmentDiagnostic } from '@/session/telemetry';

export type ConnectivityStatus = 'online' | 'offline' | 'unknown';

export type ConnectivitySnapshot = {
  isConnected: boolean | null;
  isInternetReachable: boolean | null;
  isOnline: boolean;
  status: ConnectivityStatus;
  type: string | null;
};

type ConnectivityListener = (snapshot: ConnectivitySnapshot) => void;

type ConnectivityOutlets = {
  subscribeToNetwork: (listener: (state: NetworkState) => void) => () => void;
  setOnline: (isOnline: boolean) => void;
};

export function connectivitySnapshotFromNetworkState(state: NetworkState): ConnectivitySnapshot {
  const status = connectivityStatusOf(state);
  return { ...state, isOnline: status === 'online', status };
}

function connectivityStatusOf({ isConnected, isInternetReachable }: NetworkState): ConnectivityStatus {
  // One false is enough for offline, even if the other field is null. A null `isInternetReachable`
  // still counts as online when connected, but a null `isConnected` gives unknown even with
  // `isInternetReachable: true`.
  if (isConnected === false || isInternetReachable === false) return 'offline';
  return isConnected ? 'online' : 'unknown';
}

/** Reports the phone's network state to TanStack Query and to all subscribers. */
export class ConnectivityMonitor {
  private snapshot: ConnectivitySnapshot = {
    isConnected: null,
    isInternetReachable: null,
    isOnline: false,
    status: 'unknown',
    type: null,
  };
  private readonly listeners = new Set<ConnectivityListener>();
  private stopListening: (() => void) | null = null;
  /**
   * Starts as null, not `unknown`, so the first update is logged whatever its status.
   */
  private lastReportedStatus: ConnectivityStatus | null = null;

  constructor(private readonly outlets: ConnectivityOutlets) {}

  start() {
    // Does nothing if already started; a second subscription would overwrite the first one's
    // unsubscribe function.
    this.stopListening ??= this.outlets.subscribeToNetwork((state) => this.update(state));
  }

  stop() {
    this.stopListening?.();
    this.stopListening = null;
  }

  /**
   * This and `subscribe` are arrow properties so that they keep `this` when passed as plain
   * functions. `subscribe` also stays the same function between renders, so React doesn't
   * resubscribe.
   */
  getSnapshot = () => this.snapshot;

  subscribe = (listener: ConnectivityListener) => {
    this.listeners.add(listener);
    return () => {
      this.listeners.delete(listener);
    };
  };

  update(state: NetworkState) {
    const snapshot = connectivitySnapshotFromNetworkState(state);
    // Has to be stored before the listeners run, because `useSyncExternalStore` reads
    // `getSnapshot` again when notified.
    this.snapshot = snapshot;
    // An unknown status is passed on as false, like offline.
    this.outlets.setOnline(snapshot.isOnline);
    if (snapshot.status !== this.lastReportedStatus) {
      this.lastReportedStatus = snapshot.status;
      logDevelopmentDiagnostic('connectivity_changed', 'info', {
        is_online: snapshot.isOnline,
        network_type: snapshot.type,
        status: snapshot.status,
      });
    }
    this.listeners.forEach((listener) => listener(snapshot));
  }
}

export const connectivityMonitor = new ConnectivityMonitor({
  subscribeToNetwork: subscribeToNetworkState,
  setOnline: (isOnline) => onlineManager.setOnline(isOnline),
});

export function useConnectivityStatus() {
  // Reads the status string, not the snapshot. Every update creates a new snapshot object, which
  // would re-render the component even if the status stayed the same.
  return useSyncExternalStore(connectivityMonitor.subscribe, () => connectivityMonitor.getSnapshot().status);
}
