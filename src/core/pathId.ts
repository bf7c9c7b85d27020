/** Encodes an id as one segment of a request path. */
export function pathId(id: string): string {
  // URL parsers treat ".." as the parent folder, even if it is encoded. So its dots are encoded twice.
  return /^\.{1,2}$/.test(id) ? id.replaceAll('.', '%252E') : encodeURIComponent(id);
}
