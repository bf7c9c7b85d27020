/**
 * If a connection drops, the phone's HTTP client returns the partial body as if it were complete. Browsers throw by
 * themselves; there `Content-Length` can't be compared, since it may be that of the compressed body.
 */
export function requireWholeBody(response: Response, body: Uint8Array) {
  const isCutShort = process.env.EXPO_OS !== 'web' && body.length < Number(response.headers.get('Content-Length'));
  if (isCutShort) throw new TypeError('The connection ended before the whole reply had arrived');
}
