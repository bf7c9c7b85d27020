import { applicationExtra } from '@/platform/device';
import { isWebUrl, parseUrl, withoutTrailingSlashes } from './backendUrl';
import production from './productionOrigin.json';
import { logDevelopmentDiagnostic } from './telemetry';

type MobileEnvironment = 'development' | 'preview' | 'production';

type RuntimeConfig = {
  appLinkHost: string;
  apiBaseUrl: string;
  environment: MobileEnvironment;
  frontendOrigin: string;
  publicMediaBaseUrl: string | null;
  googleAndroidClientId: string | null;
  googleIosClientId: string | null;
  googleWebClientId: string | null;
};

type OriginSetting = { variable: string; productionValue: string };

export const PRODUCTION_API_BASE_URL = production.origin;
export const PRODUCTION_FRONTEND_ORIGIN = production.origin;
export const DEFAULT_APP_LINK_HOST = production.origin.replace('https://', '');

let isConfigurationLogged = false;

/**
 * Reads the settings on every call. Throws if `apiBaseUrl` or `frontendOrigin` is invalid, or missing in a production
 * or preview build.
 */
export function getMobileRuntimeConfig(): RuntimeConfig {
  return mobileRuntimeConfigFromExtra(applicationExtra());
}

export function mobileRuntimeConfigFromExtra(extra: Record<string, unknown> | null | undefined): RuntimeConfig {
  const settings = extra ?? {};
  const environment = environmentFrom(settings.environment);
  return {
    environment,
    appLinkHost: usableText(settings.appLinkHost) ?? DEFAULT_APP_LINK_HOST,
    apiBaseUrl: resolveApiBaseUrl(settings.apiBaseUrl, environment),
    frontendOrigin: resolveFrontendOrigin(settings.frontendOrigin, environment),
    publicMediaBaseUrl: withoutTrailingSlashes(usableText(settings.publicMediaBaseUrl) ?? '') || null,
    googleAndroidClientId: usableText(settings.googleAndroidClientId),
    googleIosClientId: usableText(settings.googleIosClientId),
    googleWebClientId: usableText(settings.googleWebClientId),
  };
}

export function resolveApiBaseUrl(value: unknown, environment: MobileEnvironment): string {
  const setting = { variable: 'KORVANTA_API_BASE_URL', productionValue: PRODUCTION_API_BASE_URL };
  return resolveOrigin(setting, value, environment);
}

export function resolveFrontendOrigin(value: unknown, environment: MobileEnvironment): string {
  const setting = { variable: 'KORVANTA_FRONTEND_ORIGIN', productionValue: PRODUCTION_FRONTEND_ORIGIN };
  return resolveOrigin(setting, value, environment);
}

export function googleClientIdForPlatform(platform: string, config: RuntimeConfig): string | null {
  if (platform === 'android') return config.googleAndroidClientId;
  if (platform === 'ios') return config.googleIosClientId;
  return null;
}

export function logMobileRuntimeConfiguration(config: RuntimeConfig = getMobileRuntimeConfig()) {
  if (config.environment !== 'development' || isConfigurationLogged) return;
  isConfigurationLogged = true;
  logDevelopmentDiagnostic('runtime_configuration', 'info', {
    api_base_url: config.apiBaseUrl,
    environment: config.environment,
    ...(config.publicMediaBaseUrl && { public_media_base_url: config.publicMediaBaseUrl }),
  });
}

// A misspelt environment counts as production, which has the strictest rules.
function environmentFrom(value: unknown): MobileEnvironment {
  if (value === undefined || value === null || value === '' || value === 'development') return 'development';
  return value === 'preview' ? 'preview' : 'production';
}

function resolveOrigin(
  { variable, productionValue }: OriginSetting,
  value: unknown,
  environment: MobileEnvironment,
): string {
  const text = usableText(value);
  if (text === null) {
    if (environment === 'development') return productionValue;
    throw new Error(`${variable} is required for ${environment} builds`);
  }
  const origin = normalizedUrl(variable, text);
  if (environment === 'production' && origin !== productionValue) {
    throw new Error(`${variable} must equal the approved production origin ${productionValue}`);
  }
  if (environment === 'preview' && !origin.startsWith('https://')) {
    throw new Error(`${variable} must use HTTPS for preview builds`);
  }
  return origin;
}

function normalizedUrl(variable: string, value: string): string {
  const url = parseUrl(value);
  if (!url) throw new Error(`${variable} must be a valid HTTP(S) URL`);
  if (!isWebUrl(url)) throw new Error(`${variable} must use HTTP(S)`);
  if (!url.host || url.username || url.password || url.search || url.hash) {
    throw new Error(`${variable} must not contain credentials, query parameters, or fragments`);
  }
  return withoutTrailingSlashes(value);
}

function usableText(value: unknown): string | null {
  return (typeof value === 'string' && value.trim()) || null;
}
