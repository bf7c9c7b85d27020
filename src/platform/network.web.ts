/*
 * Derives the network state from the browser's online and offline events, plus one report soon
 * after subscribing.
 */
import { type NetworkState } from './network.types';

export { type NetworkState } from './network.types';

export function subscribeToNetworkState(listener: (state: NetworkState) => void): () => void {
  const report = () => listener(currentState());
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  // Deferred, so the subscriber already has its unsubscribe function when the listener first runs.
  const firstReport = setTimeout(report);
  return () => {
    // Otherwise unsubscribing at once would still let the first report through.
    clearTimeout(firstReport);
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
}

// `navigator.onLine` tells whether there is a network, not whether it reaches the internet.
function currentState(): NetworkState {
  const isConnected = navigator.onLine;
  return { isConnected, isInternetReachable: isConnected ? null : false, type: isConnected ? 'unknown' : 'none' };
}
