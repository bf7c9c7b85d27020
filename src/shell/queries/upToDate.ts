import { type QueryClient } from '@tanstack/react-query';

/** Nobody waits longer than that for what a write has changed elsewhere. */
const LONGEST_WAIT = 4000;

/** Everything on screen is asked for again, and the rest when it shows. Lists that hardly change are `static` and stay. */
export async function bringUpToDate(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstAnswerUnderWay });
  let timer: ReturnType<typeof setTimeout>;
  const patience = new Promise<void>((resolve) => (timer = setTimeout(resolve, LONGEST_WAIT)));
  await Promise.race([queryClient.invalidateQueries(), patience]).finally(() => clearTimeout(timer));
}

/** Asks anew for whatever has never been answered: on a connection that hangs, the first request may never end. */
export async function askAnew(queryClient: QueryClient): Promise<void> {
  await queryClient.cancelQueries({ predicate: isFirstAnswerUnderWay });
  await queryClient.refetchQueries({ predicate: ({ state }) => state.data === undefined, type: 'active' });
}

/** Unlike any later one, the library neither drops such a request for a new one nor knows that it may bring what is old. */
const isFirstAnswerUnderWay = (query: ReturnType<ReturnType<QueryClient['getQueryCache']>['getAll']>[number]) =>
  query.state.fetchStatus === 'fetching' && query.state.data === undefined && !query.isStatic();
