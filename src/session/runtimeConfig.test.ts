import { resolveBackendResourceUrl } from './backendUrl';
import {
  mobileRuntimeConfigFromExtra,
  PRODUCTION_API_BASE_URL as PRODUCTION,
  PRODUCTION_FRONTEND_ORIGIN,
} from './runtimeConfig';

test('a build without settings is a development build against production', () => {
  expect(mobileRuntimeConfigFromExtra(undefined)).toEqual({
    environment: 'development',
    appLinkHost: new URL(PRODUCTION).host,
    apiBaseUrl: PRODUCTION,
    frontendOrigin: PRODUCTION_FRONTEND_ORIGIN,
    publicMediaBaseUrl: null,
    googleAndroidClientId: null,
    googleIosClientId: null,
    googleWebClientId: null,
  });
});

test.each([
  {
    environment: 'development',
    apiBaseUrl: ' http://10.0.2.2:8080/service// ',
    result: 'http://10.0.2.2:8080/service',
  },
  {
    environment: 'development',
    apiBaseUrl: 'somewhere',
    result: /^KORVANTA_API_BASE_URL must be a valid HTTP\(S\) URL$/,
  },
  { environment: 'development', apiBaseUrl: 'ftp://files.example', result: /must use HTTP\(S\)$/ },
  { environment: 'development', apiBaseUrl: 'https://a.example?key=1', result: /must not contain credentials, query/ },
  {
    environment: 'development',
    apiBaseUrl: 'https://me:word@a.example',
    result: /must not contain credentials, query/,
  },
  { environment: 'preview', apiBaseUrl: ' ', result: /is required for preview builds$/ },
  { environment: 'preview', apiBaseUrl: 'http://a.example', result: /must use HTTPS for preview builds$/ },
  { environment: 'preview', apiBaseUrl: 'https://a.example/v2/', result: 'https://a.example/v2' },
  { environment: 'production', apiBaseUrl: `${PRODUCTION}/`, result: PRODUCTION },
  { environment: 'production', apiBaseUrl: undefined, result: /is required for production builds$/ },
  {
    environment: 'production',
    apiBaseUrl: 'https://a.example',
    result: `must equal the approved production origin ${PRODUCTION}`,
  },
  { environment: 'Preview', apiBaseUrl: 'https://a.example', result: /approved production origin/ },
])('the API base URL "$apiBaseUrl" is validated for a $environment build', ({ environment, apiBaseUrl, result }) => {
  const read = () => mobileRuntimeConfigFromExtra({ environment, apiBaseUrl, frontendOrigin: PRODUCTION }).apiBaseUrl;
  if (typeof result === 'string' && result.startsWith('http')) expect(read()).toBe(result);
  else expect(read).toThrow(result);
});

const FOREIGN = 'Backend resource URL must use the configured backend origin';

test.each([
  { value: 'media/a.png?size=2', base: 'https://a.example/api//', result: 'https://a.example/api/media/a.png?size=2' },
  { value: '//media/a.png', base: 'https://a.example', result: FOREIGN },
  { value: 'mailto:x@a.example', base: 'https://a.example', result: FOREIGN },
  { value: 'HTTPS://A.example:443/a.png', base: 'https://a.example/api', result: 'https://a.example/a.png' },
  { value: 'https://a.example:8443/a.png', base: 'https://a.example', result: FOREIGN },
  { value: 'https://a.example.evil.example/a.png', base: 'https://a.example', result: FOREIGN },
  { value: ' ', base: 'nowhere', result: 'A backend resource path is required' },
  { value: '/a.png', base: 'nowhere', result: 'The configured backend URL is invalid' },
  { value: '/a.png', base: 'file:///data', result: 'The configured backend URL must use HTTP(S)' },
])('the resource URL "$value" is resolved against "$base" or rejected', ({ value, base, result }) => {
  const resolve = () => resolveBackendResourceUrl(value, base);
  if (result.startsWith('http')) expect(resolve()).toBe(result);
  else expect(resolve).toThrow(result);
});
