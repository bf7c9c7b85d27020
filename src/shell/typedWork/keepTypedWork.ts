import { AppState } from 'react-native';
import { type Database } from '@/platform/database';
import { type TypedWork } from './TypedWork';

type Row = { place: string; payload: string };

const TABLE = '__korvanta_typed_work';
const SCHEMA = `
  CREATE TABLE IF NOT EXISTS ${TABLE} (place TEXT PRIMARY KEY NOT NULL, payload TEXT NOT NULL, saved_at INTEGER NOT NULL);
`;
const LONGEST_STAY = 30 * 24 * 60 * 60 * 1000;
const BETWEEN_WRITES = 500;

/**
 * Brings back what an earlier run of the app has left unsent, and from now on stores what is typed. The result ends that,
 * once all is stored.
 */
export async function keepTypedWork(typed: TypedWork, database: Database): Promise<() => Promise<void>> {
  await database.execute(SCHEMA);
  await database.run(`DELETE FROM ${TABLE} WHERE saved_at < ?`, [Date.now() - LONGEST_STAY]);
  const rows = await database.all<Row>(`SELECT place, payload FROM ${TABLE}`);
  for (const { place, payload } of rows) typed.restore(place, JSON.parse(payload));

  const changed = new Set<string>();
  let writes = Promise.resolve();
  let timer: ReturnType<typeof setTimeout> | undefined;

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

  function storeNow() {
    clearTimeout(timer);
    timer = undefined;
    writes = writes.then(store);
    return writes;
  }

  const stopListening = typed.subscribe((place) => {
    changed.add(place);
    timer ??= setTimeout(storeNow, BETWEEN_WRITES);
  });
  // Timers rest behind another app, and a phone with little memory closes this one there without a word.
  const appState = AppState.addEventListener('change', () => void storeNow());

  return () => {
    stopListening();
    appState.remove();
    return storeNow();
  };
}
