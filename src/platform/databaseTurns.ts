import { type Connection, type Database } from './database.types';

const lastTurns = new Map<string, Promise<void>>();

/**
 * Lets the connections to one file work one after another. Otherwise a statement could slip into somebody else's
 * transaction and vanish with its rollback, or meet a locked file.
 */
export function takeTurns(fileName: string, connection: Connection): Database {
  function inTurn<Result>(task: () => Promise<Result>): Promise<Result> {
    const turn = (lastTurns.get(fileName) ?? Promise.resolve()).then(task);
    const ended = () => undefined;
    lastTurns.set(fileName, turn.then(ended, ended));
    return turn;
  }

  return {
    execute: (script) => inTurn(() => connection.execute(script)),
    run: (statement, values) => inTurn(() => connection.run(statement, values)),
    all: (query, values) => inTurn(() => connection.all(query, values)),
    first: (query, values) => inTurn(() => connection.first(query, values)),
    close: () => inTurn(() => connection.close()),
    transaction: (task) =>
      inTurn(async () => {
        await connection.execute('BEGIN');
        try {
          const result = await task(connection);
          await connection.execute('COMMIT');
          return result;
        } catch (error) {
          // SQLite ends some failed transactions by itself; what went wrong first is what the caller must hear.
          await connection.execute('ROLLBACK').catch(() => undefined);
          throw error;
        }
      }),
  };
}
