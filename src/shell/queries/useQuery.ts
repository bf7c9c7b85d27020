/*
 * Wraps TanStack's two query hooks so that a covered screen stops listening to its queries. Both
 * read `useScreenShows`, which is true outside a `ShownScreen`, so queries there stay subscribed.
 */
import {
  type InfiniteData,
  type QueryKey,
  useInfiniteQuery as useLibraryInfiniteQuery,
  type UseInfiniteQueryOptions,
  type UseInfiniteQueryResult,
  useQuery as useLibraryQuery,
  type UseQueryOptions,
  type UseQueryResult,
} from '@tanstack/react-query';
import { useScreenShows } from './ShownScreen';

/** TanStack's `useQuery`, subscribed only while its screen is visible. Subscribing again refetches stale data. */
export function useQuery<Data, Failure = Error, Selected = Data, Key extends QueryKey = QueryKey>(
  options: UseQueryOptions<Data, Failure, Selected, Key>,
): UseQueryResult<Selected, Failure> {
  // The options come last, so a caller that passes its own `subscribed` overrides the screen's
  // state.
  return useLibraryQuery({ subscribed: useScreenShows(), ...options });
}

export function useInfiniteQuery<
  Data,
  Failure = Error,
  Selected = InfiniteData<Data>,
  Key extends QueryKey = QueryKey,
  Page = unknown,
>(options: UseInfiniteQueryOptions<Data, Failure, Selected, Key, Page>): UseInfiniteQueryResult<Selected, Failure> {
  return useLibraryInfiniteQuery({ subscribed: useScreenShows(), ...options });
}
