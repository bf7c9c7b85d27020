/*
 * Keeps lab documents, lab requests and supplement orders in memory, seeded with samples for two
 * people. Requests and uploads meet in the plan's review: `askFor` puts it on hold, and
 * `addDocument` takes it back into review. Orders are built by `orderOf`, which applies the daily
 * limit, and change status through `moveOrder`. Records carry the member's id, and documents also
 * the file itself; `publicRecord` strips both for replies.
 */
import { randomUUID } from 'node:crypto';
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { type LabDocument, type LabRequest, type SupplementOrder } from '@/nutrition-tracking/clinical/clinicalRecords';
import { dateAt, DAY } from '../days';
import { openNutritionPlans } from '../nutrition-plans/nutritionPlans';
import { type NutritionReview, type Revision } from '../nutrition-plans/planRevisions';
import { openInboxes } from '../notifications/inboxes';
import { people } from '../people';
import { conflict, notFound, Problem } from '../problem';
import { sampleId } from '../sampleId';
import { type ServiceContext } from '../serviceContext';
import { type StoredFile } from '../uploads';
import supplementData from './data/supplements.json';

export const supplements = supplementData.map((supplement) => ({
  ...supplement,
  id: sampleId('supplement', supplement.slug),
}));

export type SupplementOrderInput = {
  supplement_id: string;
  dose_amount: number;
  dose_unit: string;
  daily_units: number;
  frequency: string;
  duration_days: number;
  instructions: string;
  rationale: string;
};

/**
 * The public record plus what the service needs for itself: the owner and the file's bytes.
 */
type Document = LabDocument & { memberId: string; file: StoredFile };
type Request = LabRequest & { memberId: string };
type Order = SupplementOrder & { memberId: string };

export type DocumentDetails = Pick<LabDocument, 'test_date' | 'laboratory_name' | 'category' | 'user_note'>;

/**
 * The statuses that each status may move to. `completed`, `discontinued` and `cancelled` have no
 * entry, which makes them final.
 */
const transitions: Record<string, string[]> = {
  draft: ['prescribed', 'active', 'cancelled'],
  prescribed: ['active', 'cancelled'],
  active: ['completed', 'discontinued', 'cancelled'],
};

const usualOrder = (slug: string): SupplementOrderInput => {
  const { id, usual_order } = supplements.find((supplement) => supplement.slug === slug)!;
  return { supplement_id: id, ...usual_order };
};

/** Removes the service's internal fields. */
export const publicRecord = <Kept extends { memberId: string; file?: StoredFile }>({
  memberId,
  file,
  ...shown
}: Kept) => shown;

/** The lab tests and supplements that physicians order, and the lab documents that members upload. */
export function openClinicalCare(context: ServiceContext) {
  const plans = context.shared(openNutritionPlans);
  const inboxes = context.shared(openInboxes);
  const { nutrition, waiting } = people;
  // Read once when the store opens; both sample documents share these bytes.
  const bloodTest = new Uint8Array(readFileSync(path.join(__dirname, 'data/blood-test.pdf')));
  const bloodTestOf = (
    memberId: string,
    daysAgo: number,
    review: Pick<Document, 'review_status' | 'review_notes'>,
  ) => ({
    id: sampleId('lab document', memberId),
    memberId,
    file: { bytes: bloodTest, contentType: 'application/pdf', fileName: 'lab-document.pdf' },
    original_filename: 'lab-document.pdf',
    content_type: 'application/pdf',
    byte_size: bloodTest.length,
    test_date: dateAt(context.now() - daysAgo * DAY),
    laboratory_name: 'آزمایشگاه نمونه',
    category: 'خون',
    user_note: null,
    ...review,
  });
  const documents: Document[] = [
    bloodTestOf(nutrition.id, 15, {
      review_status: 'reviewed',
      review_notes: 'چربی خون کمی بالاست؛ برنامه با همین نتیجه تنظیم شد.',
    }),
    bloodTestOf(waiting.id, 9, { review_status: 'uploaded', review_notes: null }),
  ];
  const requests: Request[] = [
    {
      id: sampleId('lab request', nutrition.id),
      memberId: nutrition.id,
      status: 'requested',
      requested_tests: ['چربی خون (لیپید پروفایل)', 'ویتامین D'],
      user_visible_reason: 'برای تنظیم چربی‌های برنامه',
    },
    {
      id: sampleId('lab request', waiting.id),
      memberId: waiting.id,
      status: 'requested',
      requested_tests: ['کراتینین', 'پتاسیم'],
      user_visible_reason: 'چون داروی فشار خون مصرف می‌کنی',
    },
  ];
  // `orderOf` is a function declaration, so it can be called above its definition. The sample
  // passes the same checks as a new order.
  const orders: Order[] = [orderOf(sampleId('order', nutrition.id), nutrition.id, usualOrder('vitamin-d3-1000-iu'))];

  // Checks the input and builds a full order without storing it, so a throw leaves `orders` as it
  // was.
  function orderOf(id: string, memberId: string, input: SupplementOrderInput): Order {
    const supplement = supplements.find((known) => known.id === input.supplement_id);
    if (!supplement) throw notFound('The supplement', 'VERIFIED_SUPPLEMENT_OR_PLAN_NOT_FOUND');
    // An amount equal to the limit is allowed.
    if (input.daily_units > supplement.max_daily_units) {
      throw new Problem(422, 'SUPPLEMENT_UPPER_LIMIT_HARD_BLOCK', 'Above the safe daily amount.');
    }
    // Multiplies each nutrient by the daily units and rounds to two decimals: 0.333 per unit and 2
    // units give 0.67.
    const contribution = Object.entries(supplement.nutrients_per_unit).map(([code, amount]) => [
      code,
      Math.round(Number(amount) * input.daily_units * 100) / 100,
    ]);
    return {
      id,
      memberId,
      name: supplement.name_fa,
      status: 'prescribed',
      ...input,
      combined_exposure_safety: { hard_blocks: [] },
      supplement_nutrient_contribution: Object.fromEntries(contribution),
      acknowledged_at: null,
    };
  }

  // Without `memberId` it searches the orders of all members. With it, another member's order
  // gives the same 404 as an unknown id.
  const requireOrder = (id: string, memberId?: string): Order => {
    const order = orders.find((known) => known.id === id && (!memberId || known.memberId === memberId));
    if (!order) throw notFound('The order', 'SUPPLEMENT_ORDER_NOT_FOUND');
    return order;
  };

  const requireDocument = (id: string, memberId?: string): Document => {
    const document = documents.find((known) => known.id === id && (!memberId || known.memberId === memberId));
    if (!document) throw notFound('The document', 'LAB_DOCUMENT_NOT_FOUND');
    return document;
  };

  return {
    documentsOf: (memberId: string) => documents.filter((document) => document.memberId === memberId),
    requireDocument,
    /** A file that is uploaded again is stored only once. */
    addDocument(memberId: string, file: StoredFile, details: DocumentDetails, requestIds: string[]) {
      // Resolves all ids before anything is stored, so that one unknown id leaves documents and
      // requests unchanged.
      const answered = requestIds.map((id) => {
        const request = requests.find((known) => known.id === id && known.memberId === memberId);
        if (!request) throw notFound('The request', 'LAB_REQUEST_NOT_FOUND');
        return request;
      });
      // Compares the content, not the name, and only within the member's own documents.
      const isSame = (known: Document) =>
        known.memberId === memberId && Buffer.from(known.file.bytes).equals(Buffer.from(file.bytes));
      const duplicate = documents.some(isSame);
      // A duplicate keeps the earlier record, and the new `details` are dropped. The requests
      // below still count as answered.
      if (!duplicate) {
        documents.unshift({
          id: randomUUID(),
          memberId,
          file,
          original_filename: file.fileName,
          content_type: file.contentType,
          byte_size: file.bytes.length,
          review_status: 'uploaded',
          review_notes: null,
          ...details,
        });
      }
      for (const request of answered) request.status = 'uploaded';
      const review = plans.latest(memberId)?.review;
      // One answered request is enough to end the hold, even if others are still open. A review in
      // any other status isn't touched.
      if (answered.length > 0 && review?.status === 'awaiting_lab_information') review.status = 'in_review';
      return { duplicate };
    },
    removeDocument(document: Document) {
      // Needs the object that `requireDocument` returned. For a copy, `indexOf` would give -1, and
      // `splice` would then remove the last document.
      documents.splice(documents.indexOf(document), 1);
    },
    reviewDocument(id: string, status: 'reviewed' | 'requires_follow_up', notes: string | null) {
      // Replaces both fields, so null notes clear earlier ones.
      Object.assign(requireDocument(id), { review_status: status, review_notes: notes });
    },
    requestsOf: (memberId: string) => requests.filter((request) => request.memberId === memberId),
    /** Puts the plan's review on hold until the member has uploaded the results. */
    askFor(review: NutritionReview, tests: string[], reason: string) {
      // `addDocument` ends this hold, but it looks only at the review of the member's latest plan.
      review.status = 'awaiting_lab_information';
      requests.unshift({
        id: randomUUID(),
        memberId: review.member.id,
        status: 'requested',
        requested_tests: tests,
        user_visible_reason: reason,
      });
      inboxes.deliver(review.member.id, {
        event_type: 'physician_labs_requested',
        title: 'پزشک آزمایش خواسته است',
        body: tests.join('، '),
      });
    },
    ordersOf: (memberId: string) => orders.filter((order) => order.memberId === memberId),
    order(plan: Revision, input: SupplementOrderInput) {
      orders.unshift(orderOf(randomUUID(), plan.member.id, input));
    },
    changeOrder(id: string, input: SupplementOrderInput) {
      const order = requireOrder(id);
      // Rebuilding applies the limit again and recalculates the nutrients. The status is kept, but
      // `acknowledged_at` goes back to null, so the changed order can be acknowledged anew.
      Object.assign(order, { ...orderOf(id, order.memberId, input), status: order.status });
    },
    moveOrder(id: string, status: string) {
      const order = requireOrder(id);
      // A final status has no list, and `?.` turns that into a refusal. A draft can't become
      // `completed` directly, since it has to be `active` first.
      if (!transitions[order.status]?.includes(status)) {
        throw conflict('The order cannot go there.', 'INVALID_SUPPLEMENT_ORDER_TRANSITION');
      }
      order.status = status;
    },
    acknowledge(memberId: string, id: string, at: string) {
      const order = requireOrder(id, memberId);
      // Keeps the time of the first acknowledgement when the call is repeated.
      order.acknowledged_at ??= at;
    },
  };
}
