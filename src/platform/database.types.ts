export type SqlValue = string | number | null | Uint8Array;

export type Statements = {
  /** Runs one or more statements that have no parameters and return no rows. */
  execute(script: string): Promise<void>;
  run(statement: string, values?: SqlValue[]): Promise<void>;
  all<Row>(query: string, values?: SqlValue[]): Promise<Row[]>;
  first<Row>(query: string, values?: SqlValue[]): Promise<Row | null>;
};

export type Connection = Statements & { close(): Promise<void> };

export type Database = Connection & {
  /**
   * Commits all of the task's statements or none. The task may only use the `statements` it receives: a call to the
   * database itself would deadlock.
   */
  transaction<Result>(task: (statements: Statements) => Promise<Result>): Promise<Result>;
};
