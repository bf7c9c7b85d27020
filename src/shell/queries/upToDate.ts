import { type QueryClient } from '@tanstack/react-query';
import { ifSoon } from './ifSoon';

/** Refetches all active queries; the rest is stale and refetched when it mounts. `static` queries stay as they are. */
export async function bringUpToDate(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstAnswerUnderWay });
  await ifSoon(queryClient.invalidateQueries());
}

/** Restarts all queries without data: on a connection that hangs, the first request may never end. */
export async function askAnew(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstAnswerUnderWay });
  await queryClient.refetchQueries({ predicate: ({ state }) => state.data === undefined, type: 'active' });
}

/** A refetch cancels any later request, but joins a query's first one, whose response may already be outdated. */
const isFirstAnswerUnderWay = (query: ReturnType<ReturnType<QueryClient['getQueryCache']>['getAll']>[number]) =>
  query.state.fetchStatus === 'fetching' && query.state.data === undefined && !query.isStatic();
