import { getMobileRuntimeConfig } from '@/session/runtimeConfig';
import { normalizeNativeDeepLinkPath } from '@/shell/deepLinks/normalizeNativeDeepLinkPath';

export async function redirectSystemPath({ path }: { path: string; initial: boolean }) {
  return normalizeNativeDeepLinkPath(path, { appLinkHost: getMobileRuntimeConfig().appLinkHost });
}
