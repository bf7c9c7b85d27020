import Constants from 'expo-constants';

export const applicationVersion: string | null = Constants.expoConfig?.version ?? null;
export const buildNumber: string | null = null;
/** The browser's name. */
export const deviceName: string | null = Constants.deviceName ?? null;
export const systemVersion: string | null = null;

// The preview is served together with the service, so the page's own origin is the address of both.
export function applicationExtra(): Record<string, unknown> {
  const extra = Constants.expoConfig?.extra ?? {};
  const { origin } = window.location;
  return { ...extra, apiBaseUrl: extra.apiBaseUrl || origin, frontendOrigin: extra.frontendOrigin || origin };
}
