import { type Connection, type Database } from './database.types';

const lastTurns = new Map<string, Promise<void>>();

/**
 * Makes all connections to one file take turns. Otherwise a statement could end up in another caller's transaction and
 * be rolled back with it, or fail because the file is locked.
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
          // `ROLLBACK` fails if SQLite has already rolled back. The caller needs the original error.
          await connection.execute('ROLLBACK').catch(() => undefined);
          throw error;
        }
      }),
  };
}
