import Constants from 'expo-constants';

export const applicationVersion: string | null = Constants.expoConfig?.version ?? null;
export const buildNumber: string | null = null;
/** The browser's name. */
export const deviceName: string | null = Constants.deviceName ?? null;
export const systemVersion: string | null = null;

/**
 * The preview is served together with the service, so the page's own origin is the address of both, and the service's
 * sample accounts stand in for Google's.
 */
export function applicationExtra(): Record<string, unknown> {
  const { origin } = window.location;
  const preview = {
    apiBaseUrl: origin,
    frontendOrigin: origin,
    googleAndroidClientId: 'preview',
    googleWebClientId: 'preview',
  };
  const configured = Object.entries(Constants.expoConfig?.extra ?? {}).filter(([, value]) => value);
  return { ...preview, ...Object.fromEntries(configured) };
}
