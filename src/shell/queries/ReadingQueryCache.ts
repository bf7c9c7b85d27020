import {
  type DefaultError,
  type Query,
  QueryCache,
  type QueryClient,
  type QueryKey,
  type QueryOptions,
  type QueryState,
} from '@tanstack/react-query';

/**
 * Records which queries a screen reads during a render. TanStack Query itself registers observers only when their
 * component mounts, so it misses those of a component that threw.
 */
export class ReadingQueryCache extends QueryCache {
  private readHashes: Set<string> | null = null;

  /** Starts recording. The returned function stops it and returns the hashes of the queries read. */
  recordReads(): () => ReadonlySet<string> {
    const hashes = new Set<string>();
    this.readHashes = hashes;
    return () => {
      this.readHashes = null;
      return hashes;
    };
  }

  /** Every observer gets its query through this method, even during a render. */
  override build<Data = unknown, Failure = DefaultError, Selected = Data, Key extends QueryKey = QueryKey>(
    client: QueryClient,
    options: QueryOptions<Data, Failure, Selected, Key> & { queryKey: Key },
    state?: QueryState<Selected, Failure>,
  ): Query<Data, Failure, Selected, Key> {
    const query = super.build(client, options, state);
    this.readHashes?.add(query.queryHash);
    return query;
  }
}
