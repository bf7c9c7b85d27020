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
 * Knows which queries a screen reads while it is drawn. The library itself reports a reader only once it has come to
 * stand on the screen, and never one that failed on its way there.
 */
export class ReadingQueryCache extends QueryCache {
  private readHashes: Set<string> | null = null;

  /** From now on, until the result is called; that yields the hashes of the queries read. */
  recordReads(): () => ReadonlySet<string> {
    const hashes = new Set<string>();
    this.readHashes = hashes;
    return () => {
      this.readHashes = null;
      return hashes;
    };
  }

  /** Every reader gets its query here. */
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
