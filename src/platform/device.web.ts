import Constants from 'expo-constants';

export const applicationVersion: string | null = Constants.expoConfig?.version ?? null;
export const buildNumber: string | null = null;
/** The browser's name. */
export const deviceName: string | null = Constants.deviceName ?? null;
export const systemVersion: string | null = null;

/**
 * By default, `apiBaseUrl` and `frontendOrigin` are the page's origin, because the service also serves the web preview.
 * The Google client ids are placeholders: the preview signs in with sample accounts.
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
