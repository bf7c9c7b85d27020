export type SqlValue = string | number | null | Uint8Array;

export type Statements = {
  /** Runs a script of one or more statements that take no values and give no rows. */
  execute(script: string): Promise<void>;
  run(statement: string, values?: SqlValue[]): Promise<void>;
  all<Row>(query: string, values?: SqlValue[]): Promise<Row[]>;
  first<Row>(query: string, values?: SqlValue[]): Promise<Row | null>;
};

export type Connection = Statements & { close(): Promise<void> };

export type Database = Connection & {
  /**
   * Keeps all of the task's statements or none. The task uses the statements it is given: the database itself, and every
   * other connection to the same file, waits until the transaction has ended.
   */
  transaction<Result>(task: (statements: Statements) => Promise<Result>): Promise<Result>;
};
