/**
 * A phone's HTTP client reports no error for a body that was cut short, so this function throws one. Browsers aren't
 * checked: their `Content-Length` may be the compressed size.
 */
export function requireWholeBody(response: Response, body: Uint8Array) {
  const isCutShort = process.env.EXPO_OS !== 'web' && body.length < Number(response.headers.get('Content-Length'));
  if (isCutShort) throw new TypeError('The connection ended before the whole reply had arrived');
}
