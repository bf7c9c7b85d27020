import { type QueryClient } from '@tanstack/react-query';
import { getPersistedCachePolicy } from '../queries/persistedPolicies';
import { EncryptedQueryCache } from './EncryptedQueryCache';
import { type UserEncryptedDatabase } from './userDatabase';

type OpenDatabase = (userId: string) => Promise<UserEncryptedDatabase>;
type CreateCache = (database: UserEncryptedDatabase) => EncryptedQueryCache;

const LONGEST_OPENING = 5000;
/** In milliseconds. The queries are stored again this often, so that they don't expire while the app is in use. */
const RENEWAL_INTERVAL = 10 * 60 * 1000;

/** Persists the query client in the signed-in user's database. Sign-ins, sign-outs and writes run in sequence. */
export class UserQueryCachePersistence {
  private readonly openDatabase: OpenDatabase;
  private readonly createCache: CreateCache;
  private endBinding: (() => Promise<void>) | null = null;
  private changes: Promise<unknown> = Promise.resolve();
  private writes: Promise<unknown> = Promise.resolve();

  constructor({
    openDatabase,
    createCache = (database) => new EncryptedQueryCache(database),
  }: {
    openDatabase: OpenDatabase;
    createCache?: CreateCache;
  }) {
    this.openDatabase = openDatabase;
    this.createCache = createCache;
  }

  /** Empties the query client and restores the new user's queries. Rejects if that fails; nothing is persisted then. */
  setUser(userId: string | null, queryClient: QueryClient): Promise<void> {
    const change = this.changes.then(() => this.replaceUser(userId, queryClient));
    this.changes = change.catch(() => undefined);
    return change;
  }

  dispose(queryClient: QueryClient) {
    return this.setUser(null, queryClient);
  }

  async flush() {
    await this.changes;
    await this.writes;
  }

  private async replaceUser(userId: string | null, queryClient: QueryClient) {
    await this.endBinding?.();
    this.endBinding = null;
    queryClient.clear();
    if (userId === null) return;

    const opened = await inTime(this.openDatabase(userId));
    try {
      const cache = this.createCache(opened);
      await cache.restore(queryClient);
      this.bind(opened, cache, queryClient);
    } catch (error) {
      await opened.database.close().catch(() => undefined);
      throw error;
    }
  }

  private bind({ database }: UserEncryptedDatabase, cache: EncryptedQueryCache, queryClient: QueryClient) {
    let isWriteWaiting = false;
    let lastWriteAt = -Infinity;
    const stopListening = queryClient.getQueryCache().subscribe(({ query, type }) => {
      // Observer events occur at every render and don't change the stored data.
      const isChange = !type.startsWith('observer') && getPersistedCachePolicy(query.queryKey) !== undefined;
      // A write that is already queued will include this change.
      if (isWriteWaiting || (!isChange && Date.now() - lastWriteAt < RENEWAL_INTERVAL)) return;
      isWriteWaiting = true;
      this.writes = this.writes
        .then(() => {
          isWriteWaiting = false;
          lastWriteAt = Date.now();
          return cache.persist(queryClient);
        })
        // A failed write needs no retry: the next change writes the whole table again.
        .catch(() => undefined);
    });
    this.endBinding = async () => {
      stopListening();
      await this.writes;
      await database.close().catch(() => undefined);
    };
  }
}

/** Rejects after `LONGEST_OPENING`. In a browser the database may never open, and all screens would wait for it. */
async function inTime(opening: Promise<UserEncryptedDatabase>): Promise<UserEncryptedDatabase> {
  let timer: ReturnType<typeof setTimeout>;
  const timeout = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      reject(new Error('The encrypted user cache did not open in time'));
      opening.then(({ database }) => database.close()).catch(() => undefined);
    }, LONGEST_OPENING);
  });
  return Promise.race([opening, timeout]).finally(() => clearTimeout(timer));
}
