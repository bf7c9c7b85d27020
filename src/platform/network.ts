import { addEventListener, type NetInfoState } from '@react-native-community/netinfo';
import { type NetworkState } from './network.types';

export { type NetworkState } from './network.types';

/** Calls the listener with the current state soon after subscribing, then on every change. */
export function subscribeToNetworkState(listener: (state: NetworkState) => void): () => void {
  return addEventListener((state) => {
    // Until Android responds, the library reports that there is no connection, with the type "unknown".
    if (state.type !== 'unknown') listener(networkState(state));
  });
}

function networkState({ isConnected, isInternetReachable, type }: NetInfoState): NetworkState {
  // Android checks reachability with a Google server, which can fail although our service is reachable. So false counts
  // as unknown.
  return { isConnected, isInternetReachable: isInternetReachable || null, type };
}
