/*
 * Stores the onboarding state as a single row that each save replaces. Loading judges the row by
 * its time first and its content second, and a row that fails is deleted before the result is
 * returned. Saving, loading and clearing each create the table if it is absent, so they can be
 * called in any order on a new database.
 */
import { type UserEncryptedDatabase } from '@/shell/userCache/userDatabase';
import { type DraftAge, draftAge, type DraftOptions } from './draftAge';
import { type OnboardingDraftLoadResult, type OnboardingDraftStore } from './NativeOnboardingController';
import { deserializeOnboardingState, type OnboardingState, serializeOnboardingState } from './onboardingState';

type OnboardingDraftRow = {
  draft_key: string;
  schema_version: number;
  mode: string | null;
  revision: number;
  payload: string;
  saved_at: number;
};

const TABLE = '"__korvanta_onboarding_draft"';
const SCHEMA = `
  CREATE TABLE IF NOT EXISTS ${TABLE} (
    draft_key TEXT PRIMARY KEY NOT NULL,
    schema_version INTEGER NOT NULL,
    mode TEXT,
    revision INTEGER NOT NULL,
    payload TEXT NOT NULL,
    saved_at INTEGER NOT NULL
  );
`;
const COLUMNS = 'draft_key, schema_version, mode, revision, payload, saved_at';
/**
 * With one fixed primary key, `INSERT OR REPLACE` overwrites the earlier draft instead of adding a
 * second row.
 */
const CURRENT = 'current';

/** A member's unfinished onboarding, in their own encrypted database. */
export class NativeOnboardingDraftStore implements OnboardingDraftStore {
  private readonly database: UserEncryptedDatabase['database'];
  private readonly age: DraftAge;

  constructor({ database }: Pick<UserEncryptedDatabase, 'database'>, options?: DraftOptions) {
    this.database = database;
    this.age = draftAge(options);
  }

  async save(state: OnboardingState): Promise<void> {
    // Serializing comes before any database work, so if it throws for an incompatible state, the
    // earlier draft stays as it was.
    const payload = serializeOnboardingState(state);
    await this.ensureSchema();
    const { schema_version, mode, revision } = state;
    await this.database.transaction((statements) =>
      statements.run(`INSERT OR REPLACE INTO ${TABLE} (${COLUMNS}) VALUES (?, ?, ?, ?, ?, ?)`, [
        CURRENT,
        schema_version,
        mode,
        revision,
        payload,
        this.age.now(),
      ]),
    );
  }

  async load(): Promise<OnboardingDraftLoadResult> {
    await this.ensureSchema();
    const query = `SELECT ${COLUMNS} FROM ${TABLE} WHERE draft_key = ?`;
    const row = await this.database.first<OnboardingDraftRow>(query, [CURRENT]);
    if (!row) return { status: 'missing' };
    const result = this.judge(row);
    // The caller learns the reason once; the next load finds no row and returns `missing`.
    if (result.status !== 'valid') await this.deleteCurrent();
    return result;
  }

  async clear(): Promise<void> {
    await this.ensureSchema();
    await this.deleteCurrent();
  }

  /**
   * Age is tested before the payload is read, so a row that is both expired and unreadable counts
   * as `stale` and keeps its time.
   */
  private judge({ saved_at: savedAt, payload, ...row }: OnboardingDraftRow): OnboardingDraftLoadResult {
    if (!this.age.isTime(savedAt)) return { status: 'incompatible', savedAt: 0 };
    if (this.age.isTooOld(savedAt)) return { status: 'stale', savedAt };
    const state = deserializeOnboardingState(payload);
    // The columns repeat three fields of the payload, and one difference is enough to reject the
    // row. If no state could be read, the left side is undefined, which equals no stored version.
    const isWhole =
      state?.schema_version === row.schema_version && state.mode === row.mode && state.revision === row.revision;
    return isWhole ? { status: 'valid', savedAt, state } : { status: 'incompatible', savedAt };
  }

  private ensureSchema(): Promise<void> {
    return this.database.execute(SCHEMA);
  }

  private deleteCurrent(): Promise<void> {
    return this.database.run(`DELETE FROM ${TABLE} WHERE draft_key = ?`, [CURRENT]);
  }
}
