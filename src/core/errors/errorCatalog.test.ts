/*
 * Checks the merged texts as data, and that looking one up by code gives no stray matches.
 */
import { CODE_BY_STATUS } from './apiError';
import { ERROR_CATALOG } from './errorCatalog';

const entries = Object.entries(ERROR_CATALOG);
/**
 * May repeat the Persian copy of another code, so the duplicate check skips them.
 */
const SHARED_COPY = ['meal_referenced', 'RATE_LIMIT_EXCEEDED'];
const LATIN_NAMES = /\b(iOS|PDF|Agent)\b/g;

test('every error has a Persian text without Latin letters and an English text in ASCII', () => {
  // An empty Persian text would pass the Latin test, hence `!fa`; the `+` already rejects an empty
  // English one.
  const faulty = entries.filter(([, { title, message }]) =>
    [title, message].some(({ fa, en }) => /[A-Za-z]/.test(fa.replace(LATIN_NAMES, '')) || !/^[ -~]+$/.test(en) || !fa),
  );
  expect(faulty).toEqual([]);
});

test('no two error codes have the same Persian title and message', () => {
  const codeByCopy = new Map<string, string>();
  for (const [code, { title, message }] of entries.filter(([code]) => !SHARED_COPY.includes(code))) {
    const copy = `${title.fa}: ${message.fa}`;
    // Comparing pairs makes a failure print both codes that clash.
    expect([code, codeByCopy.get(copy)]).toEqual([code, undefined]);
    codeByCopy.set(copy, code);
  }
});

test('a code outside the catalogue has no entry, and every code derived from a status has one', () => {
  expect(['constructor', 'toString', 'Meal_Referenced', ''].map((code) => ERROR_CATALOG[code])).toEqual(
    Array(4).fill(undefined),
  );
  expect(Object.values(CODE_BY_STATUS).filter((code) => !code || !ERROR_CATALOG[code])).toEqual([]);
});
