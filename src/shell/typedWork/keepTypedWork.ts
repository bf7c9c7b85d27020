import { type Database } from '@/platform/database';
import { type TypedWork } from './TypedWork';

type Row = { place: string; payload: string };

const TABLE = '__korvanta_typed_work';
const SCHEMA = `
  CREATE TABLE IF NOT EXISTS ${TABLE} (place TEXT PRIMARY KEY NOT NULL, payload TEXT NOT NULL, saved_at INTEGER NOT NULL);
`;
const LONGEST_STAY = 30 * 24 * 60 * 60 * 1000;

/**
 * Brings back what an earlier run of the app has left unsent, and from now on stores each change at once: a phone with
 * little memory closes the app without a word. The result ends that, once all is stored.
 */
export async function keepTypedWork(typed: TypedWork, database: Database): Promise<() => Promise<void>> {
  await database.execute(SCHEMA);
  await database.run(`DELETE FROM ${TABLE} WHERE saved_at < ?`, [Date.now() - LONGEST_STAY]);
  const rows = await database.all<Row>(`SELECT place, payload FROM ${TABLE}`);
  for (const { place, payload } of rows) typed.restore(place, JSON.parse(payload));

  const changed = new Set<string>();
  let isWaiting = false;
  let writes = Promise.resolve();

  async function store() {
    const places = [...changed];
    changed.clear();
    try {
      for (const place of places) {
        const text = typed.textOf(place);
        if (text === null) await database.run(`DELETE FROM ${TABLE} WHERE place = ?`, [place]);
        else await database.run(`INSERT OR REPLACE INTO ${TABLE} VALUES (?, ?, ?)`, [place, text, Date.now()]);
      }
    } catch {
      // The next letter tries again.
      places.forEach((place) => changed.add(place));
    }
  }

  const stopListening = typed.subscribe((place) => {
    changed.add(place);
    // One waiting write covers every letter up to its turn.
    if (isWaiting) return;
    isWaiting = true;
    writes = writes.then(() => {
      isWaiting = false;
      return store();
    });
  });

  return async () => {
    stopListening();
    await writes;
  };
}
