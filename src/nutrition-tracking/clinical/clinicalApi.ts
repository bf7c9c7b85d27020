import { checkedList, checkedReply } from '@/core/checkedReply';
import { pathId } from '@/core/pathId';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { privateFilesApi } from '../privateFiles';
import {
  type LabDocument,
  type LabRequest,
  type SupplementCatalogueItem,
  type SupplementOrder,
} from './clinicalRecords';

/** What the service says of an uploaded result; `duplicate` for a file that it had already. */
export const checkedLabUpload = (reply: unknown) =>
  checkedReply<{ duplicate: boolean }>('laboratory upload', reply, ({ duplicate }) => typeof duplicate === 'boolean');

/** A member's laboratory results and supplements. */
export function createClinicalApi(request: SessionRequest, download: SessionDownload) {
  const send = (path: string, method = 'GET', body?: unknown) =>
    request({ path: `/api/v1/nutrition/${path}`, method, body });
  async function list<Item>(name: string, path: string): Promise<Item[]> {
    return checkedList<Item>(name, await send(path));
  }
  const files = privateFilesApi(request, download);

  return {
    getLabDocuments: () => list<LabDocument>('laboratory documents', 'labs'),
    deleteLabDocument: (documentId: string) => send(`labs/${pathId(documentId)}`, 'DELETE'),
    grantLabAccess: (documentId: string) => files.grantAccess(`labs/${pathId(documentId)}`),
    downloadLabDocument: (documentId: string, token: string) => files.download(`labs/${pathId(documentId)}`, token),
    getLabRequests: () => list<LabRequest>('laboratory requests', 'lab-requests'),

    getSupplementCatalogue: () => list<SupplementCatalogueItem>('supplement catalogue', 'supplements/catalogue'),
    getSupplementOrders: () => list<SupplementOrder>('supplement orders', 'supplement-orders'),
    acknowledgeSupplementOrder: (orderId: string, body: { adherence_note?: null } = {}) =>
      send(`supplement-orders/${pathId(orderId)}/acknowledge`, 'POST', body),
  };
}
