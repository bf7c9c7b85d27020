import { MutationCache, onlineManager, QueryClient, type QueryClientConfig } from '@tanstack/react-query';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { ReadingQueryCache } from './ReadingQueryCache';
import { bringUpToDate } from './upToDate';

const MAXIMUM_RETRIES = 2;
const FIRST_DELAY = 1000;
const LONGEST_DELAY = 30_000;

export function shouldRetryMobileQuery(failureCount: number, error: unknown, isOnline = onlineManager.isOnline()) {
  if (!isOnline || failureCount >= MAXIMUM_RETRIES) return false;
  return !(error instanceof ApiError) || isRetryableStatus(error.status);
}

export function mobileRetryDelay(failureCount: number) {
  return Math.min(FIRST_DELAY * 2 ** failureCount, LONGEST_DELAY);
}

export const mobileQueryDefaults = {
  queries: {
    // What nobody shows stays in memory, so that nobody waits for it twice; and what leaves it leaves the device too.
    gcTime: Infinity,
    networkMode: 'online',
    refetchOnReconnect: true,
    retry: (failureCount, error) => shouldRetryMobileQuery(failureCount, error),
    retryDelay: mobileRetryDelay,
    // Old as soon as it is there, also when the phone's clock was set back since: what came "later than now" looks fresh.
    staleTime: ({ state }) => Math.min(0, Date.now() - state.dataUpdatedAt),
  },
  mutations: { networkMode: 'always', retry: false },
} satisfies QueryClientConfig['defaultOptions'];

/** What the press was about is no more, or no more as it was shown. */
const hasMovedOn = (error: unknown) => error instanceof ApiError && [404, 409].includes(error.status);

export function createMobileQueryClient() {
  const queryClient: QueryClient = new QueryClient({
    queryCache: new ReadingQueryCache(),
    // Whichever way a write has ended, it may have changed anything. Another press only learns of what has changed.
    mutationCache: new MutationCache({
      onSettled: (_reply, error, _variables, _result, { meta }) =>
        meta?.isWrite || hasMovedOn(error) ? bringUpToDate(queryClient) : undefined,
    }),
    defaultOptions: mobileQueryDefaults,
  });
  return queryClient;
}
