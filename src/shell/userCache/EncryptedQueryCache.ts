/*
 * Copies the persisted part of a query client into an encrypted table and puts it back at a later
 * start. The policies decide on both ways which queries belong there and how long they last.
 * `persist` rewrites the whole table from memory, so a query that has left memory also leaves the
 * table. `restore` removes expired rows, skips unusable ones and hydrates the newest of the rest.
 */
import { dehydrate, type DehydratedState, hydrate, type QueryClient } from '@tanstack/react-query';
import { type Database } from '@/platform/database';
import {
  getPersistedCachePolicy,
  type PersistedCachePolicy,
  persistedCachePolicies,
} from '../queries/persistedPolicies';
import { type UserEncryptedDatabase } from './userDatabase';

type StoredQuery = DehydratedState['queries'][number];
type Row = { query_hash: string; payload: string };
type CacheOptions = { now?: () => number; policies?: readonly PersistedCachePolicy[] };

/** Restores only the most recently loaded plans. Restoring all stored versions would delay the start of the app. */
const MOST_RESTORED = 50;

/** Stores the user's plans from the query cache in an encrypted table. */
export class EncryptedQueryCache {
  private readonly database: Database;
  private readonly now: () => number;
  private readonly policies: readonly PersistedCachePolicy[];

  constructor(
    { database }: UserEncryptedDatabase,
    { now = Date.now, policies = persistedCachePolicies }: CacheOptions = {},
  ) {
    this.database = database;
    this.now = now;
    this.policies = policies;
  }

  async persist(queryClient: QueryClient) {
    const savedAt = this.now();
    const { queries } = dehydrate(queryClient, {
      shouldDehydrateMutation: () => false,
      // Queries are chosen by their data and not by their status, so one whose refetch failed is
      // still included.
      shouldDehydrateQuery: ({ queryKey, state }) => state.data !== undefined && !!this.policyOf(queryKey),
    });
    // Emptying and refilling belong together: if an insert fails, the transaction keeps the
    // earlier rows.
    await this.database.transaction(async ({ run }) => {
      await run('DELETE FROM __korvanta_query_cache');
      for (const query of queries) {
        // The age counts from this write and not from when the data was loaded. With a maximum age
        // of 24 hours, a write at hour 20 moves the expiry to hour 44.
        const expiresAt = savedAt + (this.policyOf(query.queryKey)?.maxAgeMilliseconds ?? 0);
        await run('INSERT OR REPLACE INTO __korvanta_query_cache VALUES (?, ?, ?, ?)', [
          query.queryHash,
          JSON.stringify(withoutFailure(query)),
          savedAt,
          expiresAt,
        ]);
      }
    });
  }

  async restore(queryClient: QueryClient) {
    const now = this.now();
    // A row that expires at exactly this moment is already gone.
    await this.database.run('DELETE FROM __korvanta_query_cache WHERE expires_at <= ?', [now]);
    const rows = await this.database.all<Row>('SELECT query_hash, payload FROM __korvanta_query_cache');
    const queries = rows.flatMap((row) => this.readQuery(row) ?? []);
    // Newest first, so that the cut to `MOST_RESTORED` drops the oldest.
    queries.sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt);
    hydrate(queryClient, { mutations: [], queries: queries.slice(0, MOST_RESTORED) });
  }

  async clear() {
    await this.database.run('DELETE FROM __korvanta_query_cache');
  }

  private policyOf(queryKey: readonly unknown[]) {
    return getPersistedCachePolicy(queryKey, this.policies);
  }

  /** Returns null for a row that is damaged or doesn't belong to a persisted query. */
  private readQuery({ query_hash, payload }: Row): StoredQuery | null {
    try {
      const query = JSON.parse(payload) as Partial<StoredQuery> | null;
      if (typeof query?.state !== 'object' || query.state === null || !Array.isArray(query.queryKey)) return null;
      // The policy is checked again, because a stored row may come from a time when other queries
      // were persisted.
      const isOurs = query.queryHash === query_hash && this.policyOf(query.queryKey);
      return isOurs ? (query as StoredQuery) : null;
    } catch {
      return null;
    }
  }
}

/** If the last refetch failed, the earlier plan is still valid. It is stored without the error. */
function withoutFailure(query: StoredQuery): StoredQuery {
  // Makes copies, so the query in memory keeps its error.
  return { ...query, state: { ...query.state, error: null, fetchFailureReason: null, status: 'success' } };
}
