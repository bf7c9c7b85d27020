/**
 * Throws if the connection dropped, because the phone's HTTP client then returns a partial body without an error. Skips
 * browsers, because their `Content-Length` may be that of the compressed body.
 */
export function requireWholeBody(response: Response, body: Uint8Array) {
  const isCutShort = process.env.EXPO_OS !== 'web' && body.length < Number(response.headers.get('Content-Length'));
  if (isCutShort) throw new TypeError('The connection ended before the whole reply had arrived');
}
