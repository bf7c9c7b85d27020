import { checkedList, checkedReply } from '@/core/checkedReply';
import { numberIn, recordIn, textIn, textsIn } from '@/core/partialRecords';
import { readNumber } from '@/core/profile/answer';
import { pathId } from '@/core/pathId';
import { type SessionDownload, type SessionRequest } from '@/session/transport/nativeTransport';
import { privateFilesApi } from '../privateFiles';
import {
  type LabDocument,
  type LabRequest,
  type SupplementCatalogueItem,
  type SupplementOrder,
} from './clinicalRecords';

export const wholeDocument = (document: LabDocument): LabDocument => ({
  ...document,
  original_filename: textIn(document.original_filename) ?? '',
  content_type: textIn(document.content_type) ?? '',
  byte_size: numberIn(document.byte_size),
  test_date: textIn(document.test_date),
  laboratory_name: textIn(document.laboratory_name),
  category: textIn(document.category),
  user_note: textIn(document.user_note),
  review_notes: textIn(document.review_notes),
});

const wholeRequest = (request: LabRequest): LabRequest => ({
  ...request,
  requested_tests: textsIn(request.requested_tests),
  user_visible_reason: textIn(request.user_visible_reason),
});

export const wholeSupplement = (supplement: SupplementCatalogueItem): SupplementCatalogueItem => ({
  ...supplement,
  name_fa: textIn(supplement.name_fa) ?? '',
  name_en: textIn(supplement.name_en) ?? '',
});

/** Fills in missing fields, but not the safety check: a missing one must never count as passed. */
export const wholeOrder = (order: SupplementOrder): SupplementOrder => ({
  ...order,
  name: textIn(order.name) ?? '',
  dose_amount: readNumber(order.dose_amount),
  dose_unit: textIn(order.dose_unit),
  frequency: textIn(order.frequency),
  duration_days: readNumber(order.duration_days),
  instructions: textIn(order.instructions),
  rationale: textIn(order.rationale),
  supplement_nutrient_contribution: recordIn(order.supplement_nutrient_contribution) as Record<string, number | string>,
  acknowledged_at: textIn(order.acknowledged_at),
});

/** The response to an uploaded result; `duplicate` if the service already had the file. */
export const checkedLabUpload = (reply: unknown) =>
  checkedReply<{ duplicate: boolean }>('laboratory upload', reply, ({ duplicate }) => typeof duplicate === 'boolean');

/** A member's laboratory results and supplements. */
export function createClinicalApi(request: SessionRequest, download: SessionDownload) {
  const send = (path: string, method = 'GET', body?: unknown) =>
    request({ path: `/api/v1/nutrition/${path}`, method, body });
  /** Leaves out records without an id, and fills in missing fields of the others. */
  async function list<Item extends { id: string }>(name: string, path: string, whole: (item: Item) => Item) {
    return checkedList<Item>(name, await send(path))
      .filter(({ id }) => textIn(id))
      .map(whole);
  }
  const files = privateFilesApi(request, download);

  return {
    getLabDocuments: () => list('laboratory results', 'labs', wholeDocument),
    deleteLabDocument: (documentId: string) => send(`labs/${pathId(documentId)}`, 'DELETE'),
    grantLabAccess: (documentId: string) => files.grantAccess(`labs/${pathId(documentId)}`),
    downloadLabDocument: (documentId: string, token: string) => files.download(`labs/${pathId(documentId)}`, token),
    getLabRequests: () => list('laboratory requests', 'lab-requests', wholeRequest),

    getSupplementCatalogue: () => list('supplement catalogue', 'supplements/catalogue', wholeSupplement),
    getSupplementOrders: () => list('supplement orders', 'supplement-orders', wholeOrder),
    acknowledgeSupplementOrder: (orderId: string, body: { adherence_note?: null } = {}) =>
      send(`supplement-orders/${pathId(orderId)}/acknowledge`, 'POST', body),
  };
}
