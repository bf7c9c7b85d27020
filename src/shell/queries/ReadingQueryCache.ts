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
 * Records which queries a screen reads, even if the screen throws before it mounts. Query observers subscribe only when
 * it mounts.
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

  /** Called during the render, for every query that a component reads. */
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
