/**
 * Resolves a backend path or absolute URL against the configured base URL and refuses other
 * origins. Absolute web URLs are compared by origin, which covers scheme, host and port; other
 * text is joined to the base as a path.
 */
const FOREIGN_ORIGIN = 'Backend resource URL must use the configured backend origin';

/** Returns the full URL of a backend path or of a URL on the backend's own origin; throws for any other origin. */
export function resolveBackendResourceUrl(value: string, baseUrl: string): string {
  const resource = value.trim();
  if (resource === '') throw new Error('A backend resource path is required');
  const backendOrigin = originOf(baseUrl);

  if (/^https?:\/\//i.test(resource)) {
    const url = parseUrl(resource);
    // A URL that can't be parsed gives undefined here, so it fails the comparison too.
    if (url?.origin !== backendOrigin) throw new Error(FOREIGN_ORIGIN);
    return url.href;
  }
  if (/^(\/\/|[a-z][a-z\d+.-]*:)/i.test(resource)) throw new Error(FOREIGN_ORIGIN);
  // A base ending in `/api/` and the resource `/files/1` give `/api/files/1`. Resolving with `new
  // URL` would drop the `/api` part.
  return `${withoutTrailingSlashes(baseUrl)}/${resource.replace(/^\/+/, '')}`;
}

export function parseUrl(text: string): URL | null {
  try {
    return new URL(text);
  } catch {
    return null;
  }
}

export function isWebUrl(url: URL): boolean {
  return url.protocol === 'http:' || url.protocol === 'https:';
}

export function withoutTrailingSlashes(text: string): string {
  return text.replace(/\/+$/, '');
}

function originOf(baseUrl: string): string {
  const url = parseUrl(baseUrl);
  if (!url) throw new Error('The configured backend URL is invalid');
  if (!isWebUrl(url)) throw new Error('The configured backend URL must use HTTP(S)');
  return url.origin;
}
