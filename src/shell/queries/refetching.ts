import { type QueryClient } from '@tanstack/react-query';
import { ifSoon } from './ifSoon';

/**
 * Refetches all active queries now, and the others when they are next used. Queries with `staleTime: 'static'` keep
 * their data.
 */
export async function refetchActiveQueries(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstRequestPending });
  await ifSoon(queryClient.invalidateQueries());
}

/** Restarts all active queries without data, because their requests may hang. */
export async function restartPendingQueries(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstRequestPending });
  await queryClient.refetchQueries({ predicate: ({ state }) => !state.data, type: 'active' });
}

/**
 * Whether a query's first request is still pending. A refetch would only wait for that request, so callers cancel it
 * first.
 */
const isFirstRequestPending = (query: ReturnType<ReturnType<QueryClient['getQueryCache']>['getAll']>[number]) =>
  query.state.fetchStatus === 'fetching' && query.state.data === undefined && !query.isStatic();
