import { type QueryClient } from '@tanstack/react-query';
import { ifSoon } from './ifSoon';

/** Everything on screen is asked for again, and the rest when it shows. Lists that hardly change are `static` and stay. */
export async function bringUpToDate(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstAnswerUnderWay });
  await ifSoon(queryClient.invalidateQueries());
}

/** Asks anew for whatever has never been answered: on a connection that hangs, the first request may never end. */
export async function askAnew(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstAnswerUnderWay });
  await queryClient.refetchQueries({ predicate: ({ state }) => state.data === undefined, type: 'active' });
}

/** Unlike any later one, the library neither drops such a request for a new one nor knows that it may bring what is old. */
const isFirstAnswerUnderWay = (query: ReturnType<ReturnType<QueryClient['getQueryCache']>['getAll']>[number]) =>
  query.state.fetchStatus === 'fetching' && query.state.data === undefined && !query.isStatic();
