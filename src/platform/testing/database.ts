import SqlCipher from 'better-sqlite3-multiple-ciphers';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type Connection, type Database } from '../database.types';
import { takeTurns } from '../databaseTurns';

export { type Database, type SqlValue, type Statements } from '../database.types';

let folder: string | null = null;

/** Opens a real SQLCipher file in a temporary folder, in the same format as on the phone. */
export async function openDatabase(fileName: string, key: string): Promise<Database> {
  return takeTurns(fileName, openConnection(fileName, key));
}

export async function deleteDatabase(fileName: string): Promise<void> {
  rmSync(databaseFile(fileName), { force: true });
}

/** For afterEach or afterAll. */
export function deleteAllDatabases(): void {
  if (folder) rmSync(folder, { recursive: true });
  folder = null;
}

/** The file's path, for tests that read it directly. */
export function databaseFile(fileName: string): string {
  folder ??= mkdtempSync(join(tmpdir(), 'korvanta-databases-'));
  return join(folder, fileName);
}

function openConnection(fileName: string, key: string): Connection {
  const database = new SqlCipher(databaseFile(fileName));
  database.pragma("cipher = 'sqlcipher'");
  database.pragma('legacy = 4');
  database.pragma(`key = '${key.replaceAll("'", "''")}'`);
  return {
    execute: (script) => attempt(() => void database.exec(script)).catch(answerAsThePhone),
    run: (statement, values = []) => attempt(() => void database.prepare(statement).run(values)),
    all: <Row>(query: string, values: unknown[] = []) => attempt(() => database.prepare(query).all(values) as Row[]),
    first: <Row>(query: string, values: unknown[] = []) =>
      attempt(() => (database.prepare(query).get(values) as Row | undefined) ?? null),
    close: () => attempt(() => void database.close()),
  };
}

/** Replaces the error message for a wrong key with the one that the phone gives. */
function answerAsThePhone(error: Error): never {
  throw /not a database/.test(error.message) ? new Error('out of memory', { cause: error }) : error;
}

/**
 * Rethrows a failure as a new `Error`. The native module keeps the `Error` class of the first test file, so `instanceof
 * Error` would fail in the others.
 */
async function attempt<Result>(work: () => Result): Promise<Result> {
  try {
    return work();
  } catch (error) {
    throw new Error((error as Error).message, { cause: error });
  }
}
