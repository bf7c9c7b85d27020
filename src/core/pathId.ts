/** Encodes an id as one segment of a request path. */
export function pathId(id: string): string {
  // URL parsers resolve ".." as the parent folder, and "%2E%2E" as well. Encoded twice, it is an id that no record has.
  return /^\.{1,2}$/.test(id) ? id.replaceAll('.', '%252E') : encodeURIComponent(id);
}
