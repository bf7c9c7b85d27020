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
 * Knows which queries a screen reads during a render. The library itself registers an observer only once its component
 * has mounted, so never one whose render threw.
 */
export class ReadingQueryCache extends QueryCache {
  private readHashes: Set<string> | null = null;

  /** Starts recording; the returned function stops it and yields the hashes of the queries read. */
  recordReads(): () => ReadonlySet<string> {
    const hashes = new Set<string>();
    this.readHashes = hashes;
    return () => {
      this.readHashes = null;
      return hashes;
    };
  }

  /** Every observer gets its query here. */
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
