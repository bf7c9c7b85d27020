import { CODE_BY_STATUS } from './apiError';
import { ERROR_CATALOG } from './errorCatalog';

const entries = Object.entries(ERROR_CATALOG);
const SHARED_COPY = ['meal_referenced', 'RATE_LIMIT_EXCEEDED'];
const LATIN_NAMES = /\b(iOS|PDF|Agent)\b/g;

test('every text is written out in both languages', () => {
  const faulty = entries.filter(([, { title, message }]) =>
    [title, message].some(({ fa, en }) => /[A-Za-z]/.test(fa.replace(LATIN_NAMES, '')) || !/^[ -~]+$/.test(en) || !fa),
  );
  expect(faulty).toEqual([]);
});

test('no two codes tell the same story', () => {
  const codeByCopy = new Map<string, string>();
  for (const [code, { title, message }] of entries.filter(([code]) => !SHARED_COPY.includes(code))) {
    const copy = `${title.fa}: ${message.fa}`;
    expect([code, codeByCopy.get(copy)]).toEqual([code, undefined]);
    codeByCopy.set(copy, code);
  }
});

test('only the codes of the catalogue find an entry, and each that stands for a status does', () => {
  expect(['constructor', 'toString', 'Meal_Referenced', ''].map((code) => ERROR_CATALOG[code])).toEqual(
    Array(4).fill(undefined),
  );
  expect(Object.values(CODE_BY_STATUS).filter((code) => !code || !ERROR_CATALOG[code])).toEqual([]);
});
