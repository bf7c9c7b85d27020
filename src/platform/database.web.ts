import { type Database } from './database.types';
import { takeTurns } from './databaseTurns';

export { type Database, type SqlValue, type Statements } from './database.types';

// The browser's SQLite can hold six files: four databases, the rollback journal and one spare.
const MOST_DATABASES = 4;
const RECENT_DATABASES = 'korvanta.recent-databases';

/** Imports SQLite only when a database is opened or deleted, because the first screen needs none. */
async function loadSqlite() {
  await completeFiles();
  return import('./expoSqlite');
}

/** A reload can interrupt SQLite while it creates its six files. SQLite never adds the missing ones, so this does. */
async function completeFiles(): Promise<void> {
  const folder = await (await navigator.storage.getDirectory()).getDirectoryHandle('expo-sqlite', { create: true });
  const files = new Set<string>();
  for await (const name of folder.keys()) files.add(name);
  for (let count = files.size; count > 0 && count < 6; count += 1) {
    await folder.getFileHandle(crypto.randomUUID(), { create: true });
  }
}

/** The browser's SQLite has no encryption, so the key is not used; the file is as private as the browser's profile. */
export async function openDatabase(fileName: string, _key: string): Promise<Database> {
  await makeRoomFor(fileName);
  const { openConnection } = await loadSqlite();
  return takeTurns(fileName, await openConnection(await storedName(fileName)));
}

export async function deleteDatabase(fileName: string): Promise<void> {
  rememberDatabases(recentDatabases().filter((name) => name !== fileName));
  await deleteStored(fileName);
}

async function deleteStored(fileName: string): Promise<void> {
  const { deleteFile } = await loadSqlite();
  await deleteFile(await storedName(fileName));
}

async function makeRoomFor(fileName: string): Promise<void> {
  const names = [fileName, ...recentDatabases().filter((name) => name !== fileName)];
  for (const longestUnused of names.slice(MOST_DATABASES)) await deleteStored(longestUnused);
  rememberDatabases(names.slice(0, MOST_DATABASES));
}

/** Hashes the name: the browser's SQLite allows at most 54 characters, and a user id alone has 36. */
async function storedName(fileName: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(fileName));
  return Array.from(new Uint8Array(digest, 0, 16), (byte) => byte.toString(16).padStart(2, '0')).join('');
}

function recentDatabases(): string[] {
  return JSON.parse(window.localStorage.getItem(RECENT_DATABASES) ?? '[]') as string[];
}

function rememberDatabases(names: string[]): void {
  window.localStorage.setItem(RECENT_DATABASES, JSON.stringify(names));
}
