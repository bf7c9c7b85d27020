import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { isUsedLink } from '@/session/signIn/useLinkToken';
import { normalizeNativeDeepLinkPath } from '@/shell/deepLinks/normalizeNativeDeepLinkPath';

export async function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  const route = normalizeNativeDeepLinkPath(path, { appLinkHost: getMobileRuntimeConfig().appLinkHost });
  // When Android restarts an app that it has killed, it passes the last link again. A used link opens the start page.
  return initial && route?.startsWith('/auth/') && (await isUsedLink(route)) ? '/' : route;
}
