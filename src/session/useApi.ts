import { useMemo } from 'react';
import { useMobileAuth } from './MobileAuthProvider';
import { type SessionDownload, type SessionRequest, type SessionUpload } from './transport/nativeTransport';

/** An API client for the signed-in session. Memoized, so `createApi` must be a stable function. */
export function useApi<Api>(
  createApi: (request: SessionRequest, upload: SessionUpload, download: SessionDownload) => Api,
): Api {
  const { request, upload, download } = useMobileAuth();
  return useMemo(() => createApi(request, upload, download), [createApi, request, upload, download]);
}

/** Like `useApi`, for clients that download files but don't upload any. */
export function useDownloadingApi<Api>(createApi: (request: SessionRequest, download: SessionDownload) => Api): Api {
  const { request, download } = useMobileAuth();
  return useMemo(() => createApi(request, download), [createApi, request, download]);
}
