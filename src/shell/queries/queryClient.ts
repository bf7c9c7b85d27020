import { onlineManager, QueryClient, type QueryClientConfig } from '@tanstack/react-query';
import { ApiError } from '@/core/errors/apiError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { persistedCachePolicies } from './persistedPolicies';
import { ReadingQueryCache } from './ReadingQueryCache';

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
    networkMode: 'online',
    refetchOnReconnect: true,
    retry: (failureCount, error) => shouldRetryMobileQuery(failureCount, error),
    retryDelay: mobileRetryDelay,
  },
  mutations: { networkMode: 'always', retry: false },
} satisfies QueryClientConfig['defaultOptions'];

export function createMobileQueryClient() {
  const queryClient = new QueryClient({ queryCache: new ReadingQueryCache(), defaultOptions: mobileQueryDefaults });
  // What leaves memory leaves the device too, and the phone may keep the app open for days.
  for (const { queryKeyPrefix } of persistedCachePolicies) {
    queryClient.setQueryDefaults(queryKeyPrefix, { gcTime: Infinity });
  }
  return queryClient;
}
