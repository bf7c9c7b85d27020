/*
 * Turns a link from outside into a path in the app. The link is parsed and its origin checked,
 * then its host and path become one list of decoded segments, so that different spellings of a
 * link look alike. Three matchers try that list in turn, each returning null for what it doesn't
 * know. Paths are built anew from the recognized parts, so other parameters and fragments are
 * dropped.
 */
import { isSupportTicketId } from '@/core/support/supportApi';
import { DEFAULT_APP_LINK_HOST } from '@/session/runtimeConfig';

const START = '/';
const OWN_SCHEME = 'korvanta:';
const OWN_HOSTS = ['app', 'auth', 'link', 'member'];
const DEVELOPMENT_CLIENT_HOST = 'expo-development-client';
const LONGEST_TOKEN = 512;

/**
 * Returns the path in the app for a link from outside; an unknown link opens the start page. Null if no page should
 * open, such as for the redirect after a browser sign-in.
 */
export function normalizeNativeDeepLinkPath(
  url: string,
  { appLinkHost = DEFAULT_APP_LINK_HOST }: { appLinkHost?: string } = {},
): string | null {
  // This and the sign-in check must come before the origin check, which would send such links to
  // the start page.
  if (isDevelopmentLaunch(url)) return null;
  const link = parse(url, 'korvanta://app');
  if (!link) return START;
  if (isBrowserSignInRedirect(link)) return null;
  if (!isAcceptedOrigin(link, appLinkHost)) return START;

  const segments = segmentsOf(link);
  return supportPath(segments) ?? memberContentPath(segments) ?? emailedTokenPath(segments, link.searchParams) ?? START;
}

function parse(url: string, base?: string) {
  try {
    return new URL(url, base);
  } catch {
    return null;
  }
}

function isDevelopmentLaunch(url: string) {
  // Parsed without a base, so a bare path gives null and is no development launch.
  const launch = parse(url);
  return (
    launch?.protocol === OWN_SCHEME &&
    launch.host === DEVELOPMENT_CLIENT_HOST &&
    ['', '/'].includes(launch.pathname) &&
    launch.searchParams.has('url')
  );
}

function isBrowserSignInRedirect({ protocol, host, pathname, searchParams }: URL) {
  const isRedirect =
    (protocol === 'com.korvanta.app:' && pathname === '/oauthredirect') ||
    (protocol === OWN_SCHEME && (pathname === '/oauthredirect' || host === 'oauthredirect'));
  return isRedirect && ['code', 'id_token', 'error', 'state'].some((name) => searchParams.has(name));
}

function isAcceptedOrigin({ protocol, host, pathname }: URL, appLinkHost: string) {
  if (protocol === OWN_SCHEME) return OWN_HOSTS.includes(host);
  // `URL` lower-cases an https host, so the configured one must be too. `host` includes an unusual
  // port, so `links.example:8443` doesn't match.
  const isOnLinkHost = protocol === 'https:' && host === appLinkHost.trim().toLowerCase();
  // The slash after `/link` keeps out paths such as `/linked/support`.
  return isOnLinkHost && (pathname === '/link' || pathname.startsWith('/link/'));
}

function segmentsOf({ host, pathname }: URL) {
  // Decodes after splitting, so an encoded slash stays inside its segment. Empty segments from
  // doubled or trailing slashes are dropped.
  const segments = pathname.split('/').filter(Boolean).map(decode);
  if (host === 'member' || host === 'auth') segments.unshift(host);
  return segments[0] === 'link' ? segments.slice(1) : segments;
}

function decode(segment: string) {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

function supportPath(segments: string[]) {
  if (segments.length === 1 && segments[0] === 'support') return '/member/support';
  const [area, kind, id] = segments;
  const isTicket = (area === 'support' && kind === 'tickets') || (area === 'member' && kind === 'support-ticket');
  if (segments.length !== 3 || !isTicket || !isSupportTicketId(id)) return null;
  return `/member/support-ticket/${id}`;
}

function memberContentPath([area, kind, value, ...rest]: string[]) {
  if (area !== 'member' || value === undefined || rest.length > 0) return null;
  // Without this, a decoded `4&2` would end the id at 4 and begin another parameter.
  const encoded = encodeURIComponent(value);
  switch (kind) {
    case 'cycles':
      return `/member/workouts?cycleId=${encoded}`;
    case 'plans':
      return `/member/workouts?planId=${encoded}`;
    case 'exercises':
      return `/member/exercises/${encoded}`;
    default:
      return null;
  }
}

function emailedTokenPath(segments: string[], parameters: URLSearchParams) {
  // The `auth` segment is optional, but only one is removed.
  const [screen, ...rest] = segments[0] === 'auth' ? segments.slice(1) : segments;
  if (rest.length > 0 || (screen !== 'reset-password' && screen !== 'verify-email')) return null;
  const [token, ...others] = parameters.getAll('token').map((value) => value.trim());
  // Rejects a repeated token instead of choosing one. The length counts after decoding and
  // trimming, and exactly 512 characters still pass.
  if (!token || token.length > LONGEST_TOKEN || others.length > 0) return null;
  return `/auth/${screen}?token=${encodeURIComponent(token)}`;
}
