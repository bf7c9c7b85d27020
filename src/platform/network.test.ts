/*
 * Checks how the library's reports become the app's network state. Each test subscribes, takes the
 * callback that was last handed to the mocked `addEventListener` and calls it by hand, so no real
 * connection is involved.
 */
import { addEventListener, type NetInfoState } from '@react-native-community/netinfo';
import { type NetworkState, subscribeToNetworkState } from './network';

test.each([
  { verdict: 'yes', isInternetReachable: true, told: true },
  { verdict: 'no', isInternetReachable: false, told: null },
  { verdict: 'nothing yet', isInternetReachable: null, told: null },
])('isInternetReachable is $told when Android says $verdict', ({ isInternetReachable, told }) => {
  const states: NetworkState[] = [];
  subscribeToNetworkState((state) => states.push(state));
  const report = jest.mocked(addEventListener).mock.lastCall![0];
  report({ isConnected: true, isInternetReachable, type: 'wifi', details: null } as unknown as NetInfoState);
  expect(states).toEqual([{ isConnected: true, isInternetReachable: told, type: 'wifi' }]);
});

test('no network state is reported before Android has responded', () => {
  const listener = jest.fn();
  subscribeToNetworkState(listener);
  const report = jest.mocked(addEventListener).mock.lastCall![0];
  // The type alone holds this report back: with any other type, the listener would get it, with
  // `isInternetReachable` turned from false into null.
  report({ isConnected: false, isInternetReachable: false, type: 'unknown', details: null } as unknown as NetInfoState);
  expect(listener).not.toHaveBeenCalled();
});
