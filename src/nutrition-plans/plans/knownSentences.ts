/** The sentences of the codes that have one, each once; empty when none has. */
export function knownSentences(codes: readonly string[], sentences: ReadonlyMap<string, string>): string {
  return [...new Set(codes.flatMap((code) => sentences.get(code) ?? []))].join(' ');
}
