/** Joins the sentences of all known codes, without duplicates; empty if no code is known. */
export function knownSentences(codes: readonly string[], sentences: ReadonlyMap<string, string>): string {
  return [...new Set(codes.flatMap((code) => sentences.get(code) ?? []))].join(' ');
}
