import { type Database } from './database.types';
import { takeTurns } from './databaseTurns';
import { deleteFile, openConnection } from './expoSqlite';

export { type Database, type SqlValue, type Statements } from './database.types';

/** Opens the encrypted database, or creates it. A wrong key fails only at the first statement that reads or writes. */
export async function openDatabase(fileName: string, key: string): Promise<Database> {
  const connection = await openConnection(fileName);
  try {
    await connection.execute(`PRAGMA key = '${key.replaceAll("'", "''")}'`);
    // Makes sure that the build has SQLCipher: plain SQLite ignores the key and would store everything unencrypted.
    const cipher = await connection.first('PRAGMA cipher_version');
    if (!cipher) throw new Error('This build has no database encryption.');
  } catch (error) {
    await connection.close().catch(() => undefined);
    throw error;
  }
  return takeTurns(fileName, connection);
}

/** All connections to the file must be closed first. A missing file is no error. */
export async function deleteDatabase(fileName: string): Promise<void> {
  try {
    await deleteFile(fileName);
  } catch (error) {
    if ((error as { code?: unknown }).code !== 'ERR_DATABASE_NOT_FOUND') throw error;
  }
}
