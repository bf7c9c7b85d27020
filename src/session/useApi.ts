import { useMemo } from 'react';
import { useMobileAuth } from './MobileAuthProvider';
import { type SessionDownload, type SessionRequest, type SessionUpload } from './transport/nativeTransport';

/** A client over the signed-in session, the same one at every render as long as `createApi` is the same function. */
export function useApi<Api>(
  createApi: (request: SessionRequest, upload: SessionUpload, download: SessionDownload) => Api,
): Api {
  const { request, upload, download } = useMobileAuth();
  return useMemo(() => createApi(request, upload, download), [createApi, request, upload, download]);
}

/** The same for a client that fetches files besides. */
export function useDownloadingApi<Api>(createApi: (request: SessionRequest, download: SessionDownload) => Api): Api {
  const { request, download } = useMobileAuth();
  return useMemo(() => createApi(request, download), [createApi, request, download]);
}
