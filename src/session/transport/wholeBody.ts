/**
 * When a connection drops, the phone's HTTP client hands over what had arrived as if it were the whole body. A browser
 * fails by itself; there the length can't be compared, since it may be that of the compressed body.
 */
export function requireWholeBody(response: Response, body: Uint8Array) {
  const isCutShort = process.env.EXPO_OS !== 'web' && body.length < Number(response.headers.get('Content-Length'));
  if (isCutShort) throw new TypeError('The connection ended before the whole reply had arrived');
}
