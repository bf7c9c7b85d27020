/*
 * Checks what the compiler can't see in the dictionaries, whose values are all plain strings to
 * it: matching placeholders and proper Persian characters. Both dictionaries are first flattened
 * to pairs of key path and text. Each check then collects the offending pairs and expects none, so
 * a failure prints the keys and texts at fault. The last test covers the function that fills the
 * placeholders.
 */
import { enTranslation } from './enTranslation';
import { faTranslation } from './faTranslation';
import { fillPlaceholder } from './fillPlaceholder';

/**
 * Walks the nested groups recursively and joins the names with dots, so the text at `tabs` and
 * then `muscles` in `bodyAnalysis` gets the key `bodyAnalysis.tabs.muscles`.
 */
function textsByKey(value: object | string, key = ''): [string, string][] {
  if (typeof value === 'string') return [[key, value]];
  // The top level starts with an empty key; the condition keeps its names from getting a leading
  // dot.
  return Object.entries(value).flatMap(([name, inner]) => textsByKey(inner, key ? `${key}.${name}` : name));
}

const persian = textsByKey(faTranslation.translation);
/**
 * A map, because the comparison starts from each Persian text and looks up the English one by key.
 */
const english = new Map(textsByKey(enTranslation.translation));
/**
 * `match` gives null for a text without placeholders, hence the empty list. Sorting lets the two
 * languages put them in a different order.
 */
const placeholders = (text: string) => (text.match(/\{\{\w+\}\}/g) ?? []).sort();

test('a text has the same placeholders in both languages, each only once', () => {
  const faulty = persian.filter(([key, text]) => {
    const names = placeholders(text);
    // Repeats count as faulty because `fillPlaceholder` replaces just the first occurrence. The
    // set shrinks on a repeat: two times `{{view}}` gives size 1 against length 2. A repeat in
    // English alone is caught by the comparison of the joined names.
    return new Set(names).size < names.length || names.join() !== placeholders(english.get(key) ?? '').join();
  });
  expect(faulty).toEqual([]);
});

test('Persian texts use Persian digits, punctuation and letters', () => {
  // Refused are Latin digits, some Latin punctuation, the Arabic forms of kaf and yeh, alef
  // maksura, and the Arabic-Indic digits, which are other code points than the Persian ones
  // although several look alike. "RIR 1" is taken out first as the one permitted Latin digit, and
  // only its first occurrence in a text.
  const faulty = persian.filter(([, text]) =>
    /[0-9,;?%\u0643\u0649\u064a\u0660-\u0669]/.test(text.replace('RIR 1', '')),
  );
  expect(faulty).toEqual([]);
});

// The last case holds two rules: a `$&` in the value is inserted literally, and only the first
// placeholder is filled, even if the value itself contains the same placeholder.
test.each([
  { text: 'ارسال مجدد تا {{seconds}} ثانیه', value: '۵۹', filled: 'ارسال مجدد تا ۵۹ ثانیه' },
  { text: 'بدون جای خالی', value: '۵۹', filled: 'بدون جای خالی' },
  { text: '{{seconds}} و {{seconds}}', value: '$& {{seconds}}', filled: '$& {{seconds}} و {{seconds}}' },
])('«$text» filled with «$value» becomes «$filled»', ({ text, value, filled }) => {
  expect(fillPlaceholder(text, 'seconds', value)).toBe(filled);
});
