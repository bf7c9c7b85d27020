import { MutationCache, onlineManager, QueryClient, type QueryClientConfig } from '@tanstack/react-query';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { ReadingQueryCache } from './ReadingQueryCache';
import { refetchActiveQueries } from './refetching';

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
    // No garbage collection: cached data isn't loaded twice, and what leaves memory would also leave the device.
    gcTime: Infinity,
    networkMode: 'online',
    refetchOnReconnect: true,
    retry: (failureCount, error) => shouldRetryMobileQuery(failureCount, error),
    retryDelay: mobileRetryDelay,
    // Always stale. With 0, data would count as fresh after the phone's clock was set back.
    staleTime: ({ state }) => Math.min(0, Date.now() - state.dataUpdatedAt),
  },
  mutations: { networkMode: 'always', retry: false },
} satisfies QueryClientConfig['defaultOptions'];

/** The record has been deleted or changed elsewhere. */
const hasMovedOn = (error: unknown) => error instanceof ApiError && [404, 409].includes(error.status);

export function createMobileQueryClient() {
  const queryClient: QueryClient = new QueryClient({
    queryCache: new ReadingQueryCache(),
    // A write may have changed anything, even if it failed. Other mutations refetch only after a 404 or 409.
    mutationCache: new MutationCache({
      onSettled: (_reply, error, _variables, _result, { meta }) =>
        meta?.isWrite || hasMovedOn(error) ? refetchActiveQueries(queryClient) : undefined,
    }),
    defaultOptions: mobileQueryDefaults,
  });
  return queryClient;
}
