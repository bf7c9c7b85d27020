/** Joins the sentences for these codes, each once. Skips codes that have no sentence. */
export function knownSentences(codes: readonly string[], sentences: ReadonlyMap<string, string>): string {
  return [...new Set(codes.flatMap((code) => sentences.get(code) ?? []))].join(' ');
}
