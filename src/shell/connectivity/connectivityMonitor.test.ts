/*
 * Checks how network states become a status and how the monitor hands them on. The table covers
 * the pure conversion. The second test builds its own monitor with mock outlets and drives it
 * through the captured listener. The hook test uses the shared `connectivityMonitor`, so the
 * status it sets there stays for tests that run after it in this file.
 */
import { act, renderHook } from '@testing-library/react-native';
import { type NetworkState } from '@/platform/network';
import {
  ConnectivityMonitor,
  connectivityMonitor,
  connectivitySnapshotFromNetworkState,
  useConnectivityStatus,
} from './connectivityMonitor';

const wifi: NetworkState = { isConnected: true, isInternetReachable: true, type: 'wifi' };

test.each([
  { isConnected: true, isInternetReachable: true, status: 'online' },
  { isConnected: true, isInternetReachable: null, status: 'online' },
  { isConnected: true, isInternetReachable: false, status: 'offline' },
  { isConnected: false, isInternetReachable: null, status: 'offline' },
  { isConnected: null, isInternetReachable: null, status: 'unknown' },
  { isConnected: null, isInternetReachable: true, status: 'unknown' },
])('connected $isConnected and reachable $isInternetReachable gives the status $status', ({ status, ...state }) => {
  const snapshot = connectivitySnapshotFromNetworkState({ ...state, type: 'cellular' });
  expect(snapshot).toEqual({ ...state, type: 'cellular', status, isOnline: status === 'online' });
});

test('the monitor passes network changes to TanStack Query and its listeners until it is stopped', () => {
  // Holds the monitor's listener while it is subscribed. Unsubscribing sets it back to null, which
  // shows later that `stop` has worked.
  let report: ((state: NetworkState) => void) | null = null;
  const subscribeToNetwork = jest.fn((listener: (state: NetworkState) => void) => {
    report = listener;
    return () => {
      report = null;
    };
  });
  const setOnline = jest.fn();
  const monitor = new ConnectivityMonitor({ subscribeToNetwork, setOnline });
  const heard: string[] = [];
  const stopHearing = monitor.subscribe(({ status }) => heard.push(status));

  monitor.start();
  // A second `start` must not open a second subscription.
  monitor.start();
  expect(subscribeToNetwork).toHaveBeenCalledTimes(1);
  expect(monitor.getSnapshot()).toMatchObject({ status: 'unknown', isOnline: false });

  report!(wifi);
  report!(wifi);
  report!({ isConnected: null, isInternetReachable: null, type: 'unknown' });
  stopHearing();
  // Only the listener has been removed, not the network subscription, so `setOnline` gets four
  // calls while `heard` has three entries. The repeated wifi report counts in both, because equal
  // states are not filtered out.
  report!(wifi);
  expect(heard).toEqual(['online', 'online', 'unknown']);
  expect(setOnline.mock.calls.flat()).toEqual([true, true, false, true]);

  monitor.stop();
  expect(report).toBeNull();
  // Stopping keeps the last snapshot instead of going back to unknown.
  expect(monitor.getSnapshot().status).toBe('online');
});

test('useConnectivityStatus follows the monitor’s status', () => {
  const { result } = renderHook(useConnectivityStatus);
  expect(result.current).toBe('unknown');
  act(() => connectivityMonitor.update(wifi));
  expect(result.current).toBe('online');
});
