import { type QueryClient } from '@tanstack/react-query';
import { ifSoon } from './ifSoon';

/** Invalidates all queries: active ones are refetched now, others when they are next used, `static` ones never. */
export async function refetchActiveQueries(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstRequestPending });
  await ifSoon(queryClient.invalidateQueries());
}

/** Restarts all active queries without data: on a connection that hangs, the first request may never end. */
export async function restartPendingQueries(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstRequestPending });
  await queryClient.refetchQueries({ predicate: ({ state }) => state.data === undefined, type: 'active' });
}

/** Unlike a later one, a query's first request isn't cancelled by a refetch, and may already be outdated. */
const isFirstRequestPending = (query: ReturnType<ReturnType<QueryClient['getQueryCache']>['getAll']>[number]) =>
  query.state.fetchStatus === 'fetching' && query.state.data === undefined && !query.isStatic();
