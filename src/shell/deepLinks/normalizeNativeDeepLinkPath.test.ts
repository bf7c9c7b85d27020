/*
 * Checks which path a link from outside opens. The three tables cover the three kinds of result: a
 * page in the app, the start page for links that aren't recognized, and null where no page should
 * open.
 */
import { normalizeNativeDeepLinkPath } from './normalizeNativeDeepLinkPath';

/**
 * Upper-case letters show that the id reaches the path unchanged.
 */
const TICKET = '3F2504E0-4F89-41D3-9A0C-0305E82C3301';
const HOST = 'https://links.example';
/**
 * The spaces and capitals check that the configured host is trimmed and lower-cased before the
 * comparison.
 */
const open = (url: string) => normalizeNativeDeepLinkPath(url, { appLinkHost: ' Links.Example ' });

// `4%262` is decoded to `4&2` and encoded again, while `100%` can't be decoded and becomes
// `100%25`.
test.each([
  ['korvanta://app/support', '/member/support'],
  ['korvanta://link/support', '/member/support'],
  ['korvanta://app/link/support', '/member/support'],
  [`${HOST}/link/support`, '/member/support'],
  ['/support', '/member/support'],
  [`korvanta://app/support/tickets/${TICKET}`, `/member/support-ticket/${TICKET}`],
  [`korvanta://member/support-ticket/${TICKET}`, `/member/support-ticket/${TICKET}`],
  ['korvanta://member/cycles/42', '/member/workouts?cycleId=42'],
  ['korvanta://app/member/plans/4%262', '/member/workouts?planId=4%262'],
  ['korvanta://member/exercises/back%20squat', '/member/exercises/back%20squat'],
  ['korvanta://member/exercises/100%', '/member/exercises/100%25'],
  ['korvanta://auth/reset-password?token=abc', '/auth/reset-password?token=abc'],
  ['korvanta://app/verify-email?token=%20a+b%20&other=1#part', '/auth/verify-email?token=a%20b'],
  [`${HOST}/link/auth/verify-email?token=abc`, '/auth/verify-email?token=abc'],
])('%s opens %s', (url, path) => {
  expect(open(url)).toBe(path);
});

// Mostly near misses: a port, a doubled `auth`, or a token of 513 characters, one too many.
test.each([
  'korvanta://member/support',
  'korvanta://member/cycles/42/extra',
  'korvanta://app/support/tickets/123',
  'korvanta://APP/support',
  'korvanta://elsewhere/support',
  `${HOST}/support`,
  `${HOST}/linked/support`,
  'https://other.example/link/support',
  'http://links.example/link/support',
  'https://links.example:8443/link/support',
  'korvanta://auth/auth/reset-password?token=abc',
  'korvanta://auth/reset-password',
  'korvanta://auth/reset-password?token=%20',
  'korvanta://auth/reset-password?token=a&token=b',
  `korvanta://auth/reset-password?token=${'a'.repeat(513)}`,
  'korvanta://oauthredirect',
  'https://',
])('%s opens the start page', (url) => {
  expect(open(url)).toBe('/');
});

test.each([
  'com.korvanta.app:/oauthredirect?code=x',
  'korvanta://oauthredirect?state=y',
  'korvanta://app/oauthredirect?error=denied',
  'korvanta://expo-development-client/?url=http%3A%2F%2F127.0.0.1%3A8081',
])('%s opens no page', (url) => {
  expect(open(url)).toBeNull();
});
