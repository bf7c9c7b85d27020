import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { isUsedLink } from '@/session/signIn/useLinkToken';
import { normalizeNativeDeepLinkPath } from '@/shell/deepLinks/normalizeNativeDeepLinkPath';

export async function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  const route = normalizeNativeDeepLinkPath(path, { appLinkHost: getMobileRuntimeConfig().appLinkHost });
  // After killing the app, Android restarts it with the same link, which may be used up by then.
  return initial && route?.startsWith('/auth/') && (await isUsedLink(route)) ? '/' : route;
}
