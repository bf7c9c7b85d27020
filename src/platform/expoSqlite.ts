import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';
import { type Connection } from './database.types';

export async function openConnection(fileName: string): Promise<Connection> {
  // By default, expo-sqlite shares one connection, and the first caller to close it would close it for all others.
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

// expo-sqlite decodes the name as part of a URI, so that a literal "%2F" would lead into another folder.
function pathSegment(fileName: string): string {
  return encodeURIComponent(fileName);
}
