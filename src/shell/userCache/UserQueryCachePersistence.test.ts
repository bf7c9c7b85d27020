/*
 * Runs the persistence against real database files, with a new query client for each simulated
 * start. Data passes from one start to the next only through the file and the key in the secure
 * store. `setUser(null)` ends a start: it waits for the queued write, closes the database and
 * empties the memory. Tests that open a database themselves have to close it.
 */
import { readFileSync, truncateSync, writeFileSync } from 'node:fs';
import { deleteSecret, readSecret } from '@/platform/secureStore';
import { databaseFile, deleteAllDatabases, openDatabase } from '@/platform/testing/database';
import { createMobileQueryClient } from '../queries/queryClient';
import { nutritionKeys, workoutKeys } from '../queries/queryKeys';
import {
  getUserDatabaseKeyName,
  getUserDatabaseName,
  openUserEncryptedDatabase,
  type UserEncryptedDatabase,
} from './userDatabase';
import { UserQueryCachePersistence } from './UserQueryCachePersistence';

const HOUR = 60 * 60 * 1000;
const plan = { title: 'Strength in eight weeks' };
const planKey = workoutKeys.plan('active');

/** Simulates a start of the app, with nothing in memory yet. */
function startApp() {
  const queryClient = createMobileQueryClient();
  const persistence = new UserQueryCachePersistence({ openDatabase: openUserEncryptedDatabase });
  const setUser = (userId: string | null) => persistence.setUser(userId, queryClient);
  return { queryClient, setUser, flush: () => persistence.flush() };
}

async function storePlan(userId: string, data: unknown = plan) {
  const { queryClient, setUser } = startApp();
  await setUser(userId);
  // The change in the query cache queues the write, and `setUser(null)` below waits for it.
  queryClient.setQueryData(planKey, data);
  await setUser(null);
}

async function readPlan(userId: string) {
  const { queryClient, setUser } = startApp();
  await setUser(userId);
  // Has to be read before signing out, which clears the query client.
  const found = queryClient.getQueryData(planKey);
  await setUser(null);
  return found;
}

const fileOf = (userId: string) => databaseFile(getUserDatabaseName(userId));

afterEach(async () => {
  jest.restoreAllMocks();
  jest.useRealTimers();
  deleteAllDatabases();
  // The keys are kept outside the database files, so deleting the files doesn't remove them.
  for (const userId of ['arash', 'sara']) await deleteSecret(getUserDatabaseKeyName(userId));
});

test('a plan is restored for its own user only, until 24 hours after it was stored', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
  await storePlan('arash');

  expect(await readPlan('sara')).toBeUndefined();
  // Stored at 0, the plan expires at hour 24 exactly. This read doesn't extend that, because the
  // cache is restored before the persistence starts to listen for changes.
  clock.mockReturnValue(24 * HOUR - 1);
  expect(await readPlan('arash')).toEqual(plan);
  clock.mockReturnValue(24 * HOUR);
  expect(await readPlan('arash')).toBeUndefined();
});

test('logging food keeps the stored plan from expiring', async () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
  await storePlan('arash');
  clock.mockReturnValue(20 * HOUR);
  const { queryClient, setUser } = startApp();
  await setUser('arash');
  for (const hours of [30, 50]) {
    clock.mockReturnValue(hours * HOUR);
    // A food log isn't persisted itself, but its event comes more than ten minutes after the last
    // write and so renews the whole table. The write at hour 30 moves the plan's expiry to hour
    // 54, which is why it is still there at hour 50.
    queryClient.setQueryData(['nutrition', 'food-logs', hours], []);
    // Setting the same user again closes the database and restores from it, so the plan below
    // comes from the file and not from memory.
    await setUser('arash');
    expect(queryClient.getQueryData(planKey)).toEqual(plan);
  }
  await setUser(null);
});

test('the database file is encrypted, and unreadable without its key', async () => {
  await storePlan('arash');
  expect(readFileSync(fileOf('arash')).includes(plan.title)).toBe(false);
  // 32 random bytes, written as two hexadecimal digits each.
  expect(await readSecret(getUserDatabaseKeyName('arash'))).toMatch(/^[\da-f]{64}$/);

  // Opening with a wrong key succeeds. Only the first read shows that the file can't be decrypted.
  const stolen = await openDatabase(getUserDatabaseName('arash'), 'a guess');
  await expect(stolen.all('SELECT * FROM __korvanta_query_cache')).rejects.toThrow('not a database');
  await stolen.close();
});

test.each([
  { what: 'a lost key', damage: () => deleteSecret(getUserDatabaseKeyName('arash')) },
  { what: 'a damaged beginning', damage: () => overwrite(0) },
  { what: 'a damaged middle', damage: () => overwrite(readFileSync(fileOf('arash')).length / 2) },
  { what: 'a missing end', damage: () => truncateSync(fileOf('arash'), 10_000) },
])('a database with $what is replaced by an empty one that works', async ({ damage }) => {
  // The long text makes the file much larger than the 10,000 bytes that the last case leaves of
  // it.
  await storePlan('arash', { ...plan, days: 'x'.repeat(100_000) });
  await damage();
  // The damage has to look like an empty cache and not like an error, and the plan stored next
  // proves that the new file works.
  expect(await readPlan('arash')).toBeUndefined();
  await storePlan('arash');
  expect(await readPlan('arash')).toEqual(plan);
});

/**
 * Replaces 100 bytes in place, so the file keeps its length.
 */
function overwrite(position: number) {
  const bytes = readFileSync(fileOf('arash'));
  bytes.fill(7, position, position + 100);
  writeFileSync(fileOf('arash'), bytes);
}

test('only plans are persisted, and a failed refetch does not remove them', async () => {
  const first = startApp();
  await first.setUser('arash');
  first.queryClient.setQueryData(planKey, plan);
  first.queryClient.setQueryData(workoutKeys.plans(), [plan]);
  first.queryClient.setQueryData(nutritionKeys.latestBundle(), plan);
  // The refetch leaves the plan in memory with an error. It has to come back as a success without
  // one.
  const refresh = { queryKey: planKey, queryFn: () => Promise.reject(new Error('down')), retry: false };
  await expect(first.queryClient.fetchQuery(refresh)).rejects.toThrow('down');
  // The first start stays signed in, so `flush` is what makes sure that the write has ended.
  await first.flush();

  const next = startApp();
  await next.setUser('arash');
  const restored = next.queryClient.getQueryCache().getAll();
  expect(restored.map(({ queryKey, state }) => [queryKey, state.status, state.error])).toEqual([
    [planKey, 'success', null],
  ]);
  await Promise.all([first.setUser(null), next.setUser(null)]);
});

test('a plan that is removed from memory is also removed from the database', async () => {
  await storePlan('arash');
  const { queryClient, setUser } = startApp();
  await setUser('arash');
  // The removal is a change too, and the table is written again without the plan.
  queryClient.removeQueries({ queryKey: planKey });
  await setUser(null);
  expect(await readPlan('arash')).toBeUndefined();
});

test('quick changes of user leave only the last user’s data in memory', async () => {
  await storePlan('arash');
  await storePlan('sara', { title: 'Running' });
  const { queryClient, setUser } = startApp();
  // The calls don't wait for each other here. The persistence has to run them in order, and each
  // one clears the memory before it restores.
  await Promise.all([setUser('arash'), setUser(null), setUser('sara'), setUser('arash'), setUser('sara')]);
  expect(queryClient.getQueryData(planKey)).toEqual({ title: 'Running' });
  await setUser(null);
  expect(queryClient.getQueryCache().getAll()).toEqual([]);
  // Clearing the memory between users must not count as a removal, or Arash's stored plan would be
  // lost.
  expect(await readPlan('arash')).toEqual(plan);
});

test('opening a new user’s database twice at once gives the same database', async () => {
  // No key exists yet, so both calls would create one if they ran side by side. The row written
  // through the first connection and read through the second shows that they share file and key.
  const [first, second] = await Promise.all(['arash', 'arash'].map(openUserEncryptedDatabase));
  await first!.database.run("INSERT INTO __korvanta_query_cache VALUES ('hash', '{}', 0, 0)");
  expect(await second!.database.all('SELECT payload FROM __korvanta_query_cache')).toEqual([{ payload: '{}' }]);
  for (const { database } of [first!, second!]) await database.close();
});

test('damaged and unexpected rows are skipped', async () => {
  await storePlan('arash');
  const { database } = await openUserEncryptedDatabase('arash');
  // The expiry lies an hour ahead. Otherwise `restore` would delete these rows before it looked at
  // them.
  const addRow = (hash: string, payload: string) =>
    database.run('INSERT INTO __korvanta_query_cache VALUES (?, ?, 0, ?)', [hash, payload, Date.now() + HOUR]);
  // A usable query, from which two of the rows differ in one point each: the second is stored
  // under a hash that isn't its own, and the third has a key that isn't persisted.
  const query = { queryHash: '["other"]', queryKey: ['workouts', 'plan', 'other'], state: { data: plan } };
  await addRow('not JSON', '{');
  await addRow('another hash', JSON.stringify(query));
  await addRow('["other"]', JSON.stringify({ ...query, queryKey: ['coach', 'detail', 'other'] }));
  await database.close();

  const { queryClient, setUser } = startApp();
  await setUser('arash');
  expect(queryClient.getQueryCache().getAll()).toHaveLength(1);
  await setUser(null);
});

test('an invalid user id is rejected, and does not affect the next user', async () => {
  const { queryClient, setUser } = startApp();
  await storePlan('arash');
  // The second call is queued behind the first, whose failure must not break the queue.
  await Promise.all([expect(setUser('line\nbreak')).rejects.toThrow('A valid user id is required'), setUser('arash')]);
  expect(queryClient.getQueryData(planKey)).toEqual(plan);
  await setUser(null);
  // A slash in the id is encoded, so it can't act as a folder in the file name.
  expect(getUserDatabaseName('a/b c')).toBe('korvanta-user-cache-a%2Fb%20c.db');
});

test('a database that hangs times out, and is closed if it opens later', async () => {
  jest.useFakeTimers();
  const close = jest.fn(async () => {});
  // Keeps the `resolve` of the opening, so that the test can let the database open after the time
  // limit.
  let answer!: (opened: UserEncryptedDatabase) => void;
  const openDatabase = () => new Promise<UserEncryptedDatabase>((resolve) => (answer = resolve));
  const persistence = new UserQueryCachePersistence({ openDatabase });

  // The expectation is attached before the clock moves, so the rejection is already handled when
  // it comes.
  const change = expect(persistence.setUser('arash', createMobileQueryClient())).rejects.toThrow('in time');
  await jest.advanceTimersByTimeAsync(5000);
  await change;
  answer({ database: { close } } as unknown as UserEncryptedDatabase);
  // Nothing is queued any more, but awaiting this gives the late opening time to reach `close`.
  await persistence.flush();
  expect(close).toHaveBeenCalledTimes(1);
});
