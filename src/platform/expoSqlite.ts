import { deleteDatabaseAsync, openDatabaseAsync } from 'expo-sqlite';
import { type Connection } from './database.types';

export async function openConnection(fileName: string): Promise<Connection> {
  // A connection that expo-sqlite shares would be closed for everybody by the first who closes it.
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

// expo-sqlite reads the name as part of a URI, where "%2F" would lead into another folder.
function pathSegment(fileName: string): string {
  return encodeURIComponent(fileName);
}
