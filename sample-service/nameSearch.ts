/** Spellings used in the catalogue, each with a common variant. */
const spellings = [
  ['قورمه', 'قرمه'],
  ['خورش', 'خورشت'],
  ['حلیم', 'هلیم'],
  ['دلمه', 'دولمه'],
  ['باقالی', 'باقلا'],
  ['باقالا', 'باقلا'],
  ['استانبولی', 'استامبولی'],
  ['ماکارونی', 'ماکارانی'],
  ['الویه', 'اولویه'],
  ['ساندویچ', 'ساندویج'],
] as const;

/** Normalizes a text: lower case, without spaces and joiners, with Persian letters for Arabic ones. */
const plain = (text: string) =>
  text
    .toLowerCase()
    .replace(/[\s\u200c\u200d]/g, '')
    .replace(/ي/g, 'ی')
    .replace(/ك/g, 'ک')
    .replace(/[أإ]/g, 'ا');

/** Whether the name contains the typed text. A typed ا also matches آ, but not the other way round. */
export function holds(name: string, typed: string): boolean {
  const letters = plain(typed).replace(/[.*+?^${}()|[\]\\]/g, '\\$&');
  const pattern = new RegExp(letters.replaceAll('ا', '[اآ]'));
  // Varies the spelling of the name, not of the typed text, because `spellings` has no half-typed words.
  let names = [plain(name)];
  for (const [usual, other] of spellings) {
    const affected = names.filter((written) => written.includes(usual));
    names = [...names, ...affected.map((written) => written.replaceAll(usual, other))];
  }
  return names.some((written) => pattern.test(written));
}
