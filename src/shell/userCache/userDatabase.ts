import { type Database, deleteDatabase, openDatabase } from '@/platform/database';
import { randomBytes } from '@/platform/random';
import { deleteSecret, readSecret, writeSecret } from '@/platform/secureStore';

export type UserEncryptedDatabase = { database: Database; databaseName: string; keyName: string; userId: string };

const SCHEMA = `
  CREATE TABLE IF NOT EXISTS __korvanta_cache_schema (schema_version INTEGER NOT NULL);
  CREATE TABLE IF NOT EXISTS __korvanta_query_cache (
    query_hash TEXT PRIMARY KEY NOT NULL,
    payload TEXT NOT NULL,
    saved_at INTEGER NOT NULL,
    expires_at INTEGER NOT NULL
  );
`;

export function getUserDatabaseName(userId: string) {
  return `korvanta-user-cache-${encodeUserId(userId)}.db`;
}

export function getUserDatabaseKeyName(userId: string) {
  return `korvanta.sqlcipher-key.${encodeUserId(userId)}`;
}

function encodeUserId(userId: string) {
  if (!userId || /[\u0000-\u001f\u007f]/.test(userId)) {
    throw new TypeError('A valid user id is required for encrypted storage');
  }
  return encodeURIComponent(userId);
}

const lastOpenings = new Map<string, Promise<unknown>>();

/** Opens the user's own database, creating it and its key on first use. The caller must close it. */
export function openUserEncryptedDatabase(userId: string): Promise<UserEncryptedDatabase> {
  // One at a time, because two parallel calls could each create a key for the same file.
  const opening = (lastOpenings.get(userId) ?? Promise.resolve()).then(() => openDatabaseOf(userId));
  lastOpenings.set(
    userId,
    opening.catch(() => undefined),
  );
  return opening;
}

async function openDatabaseOf(userId: string): Promise<UserEncryptedDatabase> {
  const databaseName = getUserDatabaseName(userId);
  const keyName = getUserDatabaseKeyName(userId);
  const storedKey = await readSecret(keyName);
  const key = storedKey ?? newKey();
  const database = (await openReadable(databaseName, key)) ?? (await openAnew(databaseName, key));
  if (!storedKey) await closingOnFailure(database, () => writeSecret(keyName, key));
  return { database, databaseName, keyName, userId };
}

export async function deleteUserEncryptedDatabase(userId: string, database?: Database) {
  await database?.close();
  await deleteDatabase(getUserDatabaseName(userId));
  await deleteSecret(getUserDatabaseKeyName(userId));
}

/** Returns null if the file is unreadable, because its key is lost or it is damaged. */
async function openReadable(databaseName: string, key: string): Promise<Database | null> {
  const database = await openDatabase(databaseName, key);
  const isReadable = await closingOnFailure(database, async () => {
    try {
      // Reads before writing: on Android, a write to an unreadable file fails with "out of memory".
      const check = await database.first<{ quick_check: string }>('PRAGMA quick_check(1)');
      if (check?.quick_check !== 'ok') return false;
      await database.execute(SCHEMA);
      return true;
    } catch (error) {
      if (error instanceof Error && /not a database|malformed/i.test(error.message)) return false;
      throw error;
    }
  });
  if (isReadable) return database;
  await database.close().catch(() => undefined);
  return null;
}

/** Replaces an unreadable file with an empty one. The cache and the onboarding draft in it are lost. */
async function openAnew(databaseName: string, key: string): Promise<Database> {
  await deleteDatabase(databaseName);
  const database = await openReadable(databaseName, key);
  if (!database) throw unableToOpen();
  return database;
}

async function closingOnFailure<T>(database: Database, task: () => Promise<T>): Promise<T> {
  try {
    return await task();
  } catch (error) {
    await database.close().catch(() => undefined);
    throw unableToOpen(error);
  }
}

function unableToOpen(cause?: unknown) {
  return new Error('Unable to open encrypted user cache', { cause });
}

function newKey() {
  return Array.from(randomBytes(32), (byte) => byte.toString(16).padStart(2, '0')).join('');
}
