/**
 * Throws if a phone received only part of the body, because its HTTP client reports no error. Browsers aren't checked:
 * their `Content-Length` may be the compressed size.
 */
export function requireWholeBody(response: Response, body: Uint8Array) {
  const isCutShort = process.env.EXPO_OS !== 'web' && body.length < Number(response.headers.get('Content-Length'));
  if (isCutShort) throw new TypeError('The connection ended before the whole reply had arrived');
}
