import { isWebUrl, parseUrl, resolveBackendResourceUrl, withoutTrailingSlashes } from './backendUrl';
import { getMobileRuntimeConfig } from './runtimeConfig';

export type PublicMediaOptions = { apiBaseUrl: string; publicMediaBaseUrl: string | null };

const INVALID_PATH = 'Invalid public media path';

/** The address to load a picture or clip from; null for one that the app may not load. */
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
 * The address of a public picture or clip that the service names, by path or in full. Media comes from the two places
 * that the build settings name and from nowhere else; everything else throws.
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
  // A parsed URL has its dots and backslashes tidied away already, so the path is examined as it was written.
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
    // What is still encoded after one decoding would be decoded by the next reader.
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
