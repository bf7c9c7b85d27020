import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { recordRequest } from '@/session/transport/recordRequest';

/** Short-lived access to one private file. */
type PrivateAccessGrant = {
  /** A relative or absolute URL. The `token` in its query authorises the download. */
  access_url: string;
};

/** Access to the private files of nutrition records. `path` is the record's path. */
export function privateFilesApi(request: SessionRequest, download: SessionDownload) {
  const record = recordRequest(request, '/api/v1/nutrition/');
  return {
    grantAccess: (path: string) =>
      record<PrivateAccessGrant>('access grant', ['access_url'], `${path}/access-grant`, 'POST'),
    async download(path: string, token: string) {
      if (!token.trim()) throw new Error('A private media access token is required');
      return download({ path: `/api/v1/nutrition/${path}/file?token=${encodeURIComponent(token)}` });
    },
  };
}
