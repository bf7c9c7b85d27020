import { isWebUrl, parseUrl, resolveBackendResourceUrl, withoutTrailingSlashes } from './backendUrl';
import { getMobileRuntimeConfig } from './runtimeConfig';

export type PublicMediaOptions = { apiBaseUrl: string; publicMediaBaseUrl: string | null };

const INVALID_PATH = 'Invalid public media path';

/** Returns the URL of a public image or clip, or null if the app may not load it. */
export function publicMediaUrl(
  reference: string,
  options: PublicMediaOptions = getMobileRuntimeConfig(),
): string | null {
  try {
    return resolvePublicMediaUrl(reference, options);
  } catch {
    return null;
  }
}

/**
 * Returns the full URL for the path or URL of a public image or clip. Throws if it isn't in a public folder of
 * `apiBaseUrl` or `publicMediaBaseUrl`.
 */
export function resolvePublicMediaUrl(reference: string, options: PublicMediaOptions): string {
  if (reference === '' || reference !== reference.trim() || reference.startsWith('//')) throw new Error(INVALID_PATH);
  return /^https?:\/\//i.test(reference) ? absoluteUrl(reference, options) : relativeUrl(reference, options);
}

function relativeUrl(path: string, { apiBaseUrl, publicMediaBaseUrl }: PublicMediaOptions): string {
  const [, folder, rest] = /^\/(media|exercises)\/(.*)$/s.exec(path) ?? [];
  if (folder === undefined || rest === undefined) throw new Error('Unsupported public media path');
  validatePathSegments(rest);
  if (!publicMediaBaseUrl) return resolveBackendResourceUrl(path, apiBaseUrl);

  parsedTrustedBase(publicMediaBaseUrl, 'Public media base URL');
  const key = folder === 'media' ? `public/${rest}` : `public/exercises/${rest}`;
  return `${withoutTrailingSlashes(publicMediaBaseUrl.trim())}/${key}`;
}

function absoluteUrl(reference: string, { apiBaseUrl, publicMediaBaseUrl }: PublicMediaOptions): string {
  // `URL` normalizes dots and backslashes, so the path is checked as it was written.
  const rawPath = /^https?:\/\/[^/]*([^?#]*)/i.exec(reference)?.[1] ?? '';
  if (rawPath.includes('\\')) throw new Error(INVALID_PATH);
  const url = parsedTrustedBase(reference, 'Public media URL');
  validatePathSegments(rawPath.slice(1));

  if (publicMediaBaseUrl) {
    const base = parsedTrustedBase(publicMediaBaseUrl, 'Public media base URL');
    const publicFolder = `${withoutTrailingSlashes(base.pathname)}/public/`;
    if (url.origin === base.origin && url.pathname.startsWith(publicFolder)) {
      validatePathSegments(url.pathname.slice(publicFolder.length));
      return url.href;
    }
  }
  if (/^\/(media|exercises)\//.test(url.pathname)) return resolveBackendResourceUrl(reference, apiBaseUrl);
  throw new Error('Public media URL must use a configured trusted origin');
}

function validatePathSegments(path: string) {
  if (path === '' || /[\\?#]|%5c/i.test(path) || !path.split('/').every(isPlainSegment)) throw new Error(INVALID_PATH);
}

function isPlainSegment(segment: string): boolean {
  try {
    const name = decodeURIComponent(segment);
    // Rejects double encoding, because the server might decode the name a second time.
    return !/^\.{0,2}$|[/\\]|%(2e|2f|5c)/i.test(name);
  } catch {
    return false;
  }
}

function parsedTrustedBase(text: string, label: string): URL {
  const url = parseUrl(text.trim());
  const isTrusted = url && isWebUrl(url) && url.host && !url.username && !url.password && !url.search && !url.hash;
  if (!isTrusted) throw new Error(`${label} is invalid`);
  return url;
}
