/** An id as one segment of a request's path. */
export function pathId(id: string): string {
  // Every reader of addresses takes ".." for a step up, "%2E%2E" too. Escaped twice, it is an id that no record has.
  return /^\.{1,2}$/.test(id) ? id.replaceAll('.', '%252E') : encodeURIComponent(id);
}
