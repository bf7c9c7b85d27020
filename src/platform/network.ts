import { addEventListener, type NetInfoState } from '@react-native-community/netinfo';
import { type NetworkState } from './network.types';

export { type NetworkState } from './network.types';

/** The listener hears the current state soon after subscribing, then every change; the result ends it. */
export function subscribeToNetworkState(listener: (state: NetworkState) => void): () => void {
  return addEventListener((state) => {
    // What the library says until Android has answered: no connection, of an unknown type.
    if (state.type !== 'unknown') listener(networkState(state));
  });
}

function networkState({ isConnected, isInternetReachable, type }: NetInfoState): NetworkState {
  // Android judges by a check of Google's, which fails in networks where our service answers. Its "no" says nothing.
  return { isConnected, isInternetReachable: isInternetReachable || null, type };
}
