/*
 * Tests two implementations of the encrypted database. The one in `./testing/database` stores real
 * data and shows that keys, deletion and transactions work; the phone's `./database` runs on a
 * mocked expo-sqlite, which shows what it passes on and how it treats errors. The tests share one
 * file name, so all databases are deleted after each test.
 */
import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';
import { readFileSync } from 'node:fs';
import { deleteDatabase as deletePhoneDatabase, openDatabase as openPhoneDatabase } from './database';
import { databaseFile, deleteAllDatabases, deleteDatabase, openDatabase } from './testing/database';

/**
 * Contains an encoded slash, so a name that is decoded once too often shows up as `user/one.db`.
 */
const FILE = 'user%2Fone.db';

/**
 * Jest hoists `jest.mock` above the imports and lets its factory use an outer variable only if the
 * name starts with `mock`.
 */
const mockPlainSqlite = {
  execAsync: jest.fn(async () => undefined),
  getFirstAsync: async () => null,
  closeAsync: jest.fn(async () => undefined),
};
jest.mock('expo-sqlite', () => ({
  openDatabaseAsync: jest.fn(async () => mockPlainSqlite),
  deleteDatabaseAsync: jest.fn(),
}));

async function notes(key = 'secret') {
  const database = await openDatabase(FILE, key);
  // `IF NOT EXISTS` lets a test reopen the file or open a second connection to it.
  await database.execute('CREATE TABLE IF NOT EXISTS notes (id INTEGER PRIMARY KEY, text TEXT NOT NULL)');
  return database;
}

afterEach(deleteAllDatabases);

test('a database can be read only with its own key, and its file contains no plain text', async () => {
  // The apostrophe would end the SQL string early if the key were not escaped.
  const database = await notes("it's a key");
  await database.run('INSERT INTO notes VALUES (?, ?)', [1, 'blood pressure']);
  await database.close();

  // Opening succeeds even with the wrong key; the first query is what rejects.
  const locked = await openDatabase(FILE, 'another key');
  await expect(locked.all('SELECT * FROM notes')).rejects.toThrow('not a database');
  await locked.close();
  expect(readFileSync(databaseFile(FILE)).includes('blood pressure')).toBe(false);

  const reopened = await notes("it's a key");
  expect(await reopened.all('SELECT * FROM notes')).toEqual([{ id: 1, text: 'blood pressure' }]);
  expect(await reopened.first('SELECT * FROM notes WHERE id = ?', [2])).toBeNull();
  await reopened.close();

  await deleteDatabase(FILE);
  const fresh = await notes('another key');
  expect(await fresh.all('SELECT * FROM notes')).toEqual([]);
  await fresh.close();
});

test('a failed transaction rolls back only its own statements', async () => {
  const first = await notes();
  const second = await notes();

  const failing = first.transaction(async (statements) => {
    await statements.run('INSERT INTO notes VALUES (1, ?)', ['undone']);
    // Keeps the transaction open while the two inserts below are waiting. If they didn't wait for
    // their turn, row 2 would join the transaction on the same connection and be rolled back with
    // row 1.
    await new Promise((resolve) => setTimeout(resolve, 5));
    throw new Error('changed my mind');
  });
  const meanwhile = [
    first.run('INSERT INTO notes VALUES (2, ?)', ['same connection']),
    second.run('INSERT INTO notes VALUES (3, ?)', ['other connection']),
  ];

  await expect(failing).rejects.toThrow('changed my mind');
  await Promise.all(meanwhile);
  expect(await first.all('SELECT id FROM notes')).toEqual([{ id: 2 }, { id: 3 }]);

  await first.close();
  await second.close();
});

test('a phone build without encryption opens no database', async () => {
  await expect(openPhoneDatabase(FILE, "it's a key")).rejects.toThrow('This build has no database encryption.');
  // Nothing in these tests resets the mock's calls, so the exact counts hold only while no earlier
  // test opens a phone database.
  expect(mockPlainSqlite.execAsync.mock.calls).toEqual([["PRAGMA key = 'it''s a key'"]]);
  expect(mockPlainSqlite.closeAsync).toHaveBeenCalledTimes(1);
});

test('an encoded file name survives URI decoding when the phone opens or deletes the database', async () => {
  // Opening rejects because the mock has no encryption, but by then the name has been passed on.
  await openPhoneDatabase(FILE, 'key').catch(() => undefined);
  await deletePhoneDatabase(FILE);
  const names = [openDatabaseAsync, deleteDatabaseAsync].map((call) => jest.mocked(call).mock.lastCall![0]);
  // `user%2Fone.db` is passed on as `user%252Fone.db`, and decoding that once gives the original
  // name again.
  expect(names.map(decodeURIComponent)).toEqual([FILE, FILE]);
});

// Expo derives these error codes from the exception names in expo-sqlite's SQLExceptions.kt.
test('deleting a missing database succeeds on the phone, but a failed deletion is reported', async () => {
  jest.mocked(deleteDatabaseAsync).mockRejectedValueOnce({ code: 'ERR_DATABASE_NOT_FOUND' });
  await expect(deletePhoneDatabase(FILE)).resolves.toBeUndefined();
  jest.mocked(deleteDatabaseAsync).mockRejectedValueOnce({ code: 'ERR_DELETE_DATABASE' });
  await expect(deletePhoneDatabase(FILE)).rejects.toEqual({ code: 'ERR_DELETE_DATABASE' });
});
