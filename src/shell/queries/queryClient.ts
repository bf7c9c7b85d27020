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
    // Never removes queries from memory: a reopened screen shows its last data at once, and `EncryptedQueryCache`
    // stores only the plans that are in memory.
    gcTime: Infinity,
    networkMode: 'online',
    refetchOnReconnect: true,
    retry: (failureCount, error) => shouldRetryMobileQuery(failureCount, error),
    retryDelay: mobileRetryDelay,
    // Data is always stale. With `staleTime: 0`, it would count as fresh after the phone's clock was set back.
    staleTime: ({ state }) => Math.min(0, Date.now() - state.dataUpdatedAt),
  },
  mutations: { networkMode: 'always', retry: false },
} satisfies QueryClientConfig['defaultOptions'];

/** The record has been deleted or changed elsewhere. */
const hasMovedOn = (error: unknown) => error instanceof ApiError && [404, 409].includes(error.status);

export function createMobileQueryClient() {
  const queryClient: QueryClient = new QueryClient({
    queryCache: new ReadingQueryCache(),
    // Refetches the active queries after each write, even a failed one, because anything may have changed. Other
    // mutations cause a refetch only if they fail with a 404 or 409.
    mutationCache: new MutationCache({
      onSettled: (_reply, error, _variables, _result, { meta }) =>
        meta?.isWrite || hasMovedOn(error) ? refetchActiveQueries(queryClient) : undefined,
    }),
    defaultOptions: mobileQueryDefaults,
  });
  return queryClient;
}
