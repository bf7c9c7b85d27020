import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';
import { type Connection } from './database.types';

export async function openConnection(fileName: string): Promise<Connection> {
  // By default, expo-sqlite shares one connection. In the browser, the first caller to close it would close it for all.
  const database = await openDatabaseAsync(pathSegment(fileName), { useNewConnection: true });
  return {
    execute: (script) => database.execAsync(script),
    run: async (statement, values = []) => {
      await database.runAsync(statement, values);
    },
    all: (query, values = []) => database.getAllAsync(query, values),
    first: (query, values = []) => database.getFirstAsync(query, values),
    close: () => database.closeAsync(),
  };
}

export function deleteFile(fileName: string): Promise<void> {
  return deleteDatabaseAsync(pathSegment(fileName));
}

// expo-sqlite decodes the name as part of a URI. Without this encoding, a "%2F" in it would become a slash and lead
// into another folder.
function pathSegment(fileName: string): string {
  return encodeURIComponent(fileName);
}
