import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { isUsedLink } from '@/session/signIn/useLinkToken';
import { normalizeNativeDeepLinkPath } from '@/shell/deepLinks/normalizeNativeDeepLinkPath';

export async function redirectSystemPath({ path, initial }: { path: string; initial: boolean }) {
  const route = normalizeNativeDeepLinkPath(path, { appLinkHost: getMobileRuntimeConfig().appLinkHost });
  // Android starts the app by the same link again whenever it has ended it since.
  return initial && route?.startsWith('/auth/') && (await isUsedLink(route)) ? '/' : route;
}
