/*
 * Builds the actions for lab tests and supplement orders from an open case. Each write checks its
 * input first, then runs through `change`, which hands it to `operate` and reads the affected list
 * again. Inside, `writeOnce` gets the write, a read and a test that tells from the read whether
 * the write took effect. Success is announced and typed work cleared only after that, so a failed
 * write leaves the form as it was.
 */
import { writeOnce } from '@/core/errors/lostAnswers';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { type LabDocument, type SupplementOrder } from '@/nutrition-tracking/clinical/clinicalRecords';
import { type MemberRecord, type OpenCase, type Operation } from './caseWork';
import { type PhysicianNutritionReviewApi } from './physicianReviewApi';
import {
  DEFAULT_SUPPLEMENT_DRAFT,
  isOrderOf,
  namedTests,
  supplementDraftOf,
  supplementPayload,
} from './supplementDraft';

/**
 * Taken from the API method's second parameter, so the permitted statuses are defined in one
 * place.
 */
export type SupplementTransition = Parameters<PhysicianNutritionReviewApi['transitionSupplementOrder']>[1];

/** Where the outcome of each form is said. */
export const LAB_REQUEST = 'lab request';
export const SUPPLEMENT_FORM = 'supplement form';

const isAwaitingLabs = ({ review_status }: NutritionPlan) => review_status === 'awaiting_lab_information';

/**
 * Resets the draft and the order id together. If the id stayed behind, the next new order would be
 * written over the one edited before.
 */
const newOrder = { supplement: DEFAULT_SUPPLEMENT_DRAFT, editingOrderId: null };

/** Laboratory tests and supplements of the member in the open case. */
export function clinicalOperations(openCase: OpenCase) {
  const { api, plan, work, write, operate, revalidateSelected, reload, fail, succeed } = openCase;

  /** A write whose answer got lost may have gone through, so its list is read again in any case. */
  const change = (record: MemberRecord, { act, ...operation }: Operation) =>
    operate({
      ...operation,
      // If the write throws, this reload is skipped and `onFailure` does it instead.
      async act() {
        await act();
        await reload(record);
      },
      onFailure: () => reload(record),
    });

  return {
    async requestLabs() {
      if (!plan) return;
      // Text without any test name ends here with a message, before anything is sent.
      const tests = namedTests(work.requestedTests);
      if (tests.length === 0) return fail('حداقل یک آزمایش را وارد کن.', LAB_REQUEST);
      await change('labs', {
        button: LAB_REQUEST,
        place: LAB_REQUEST,
        async act() {
          // The request is made for the plan as just read again. Without a fresh plan nothing is
          // sent or announced.
          const fresh = await revalidateSelected(plan);
          if (!fresh) return;
          // Noted before the write. If the case was already waiting for labs, finding it waiting
          // afterwards proves nothing, so the check below then never confirms the request.
          const waitsAlready = isAwaitingLabs(fresh);
          await writeOnce(
            () => api.requestLabs(fresh.id, fresh.id, tests, work.notes.trim() || 'برای بررسی ایمن‌تر برنامه'),
            () => api.getPlan(fresh.id),
            (now) => !waitsAlready && isAwaitingLabs(now),
          );
          succeed('درخواست آزمایش برای پرونده ثبت شد.', LAB_REQUEST);
          // The case waits for the results now; unread, that would pass for somebody else's change.
          await reload('plan');
        },
      });
    },

    async reviewLab({ id }: LabDocument, status: 'reviewed' | 'requires_follow_up') {
      if (!plan) return;
      await change('labs', {
        button: id,
        place: id,
        async act() {
          // The lab note goes first, then the general note, and null if both are blank.
          await writeOnce(
            () => api.reviewLab(id, status, work.labReviewNotes.trim() || work.notes.trim() || null),
            () => api.getLabs(plan.id),
            (documents) => documents.some((lab) => lab.id === id && lab.review_status === status),
          );
          // It was about this document.
          write(() => ({ labReviewNotes: '' }));
          succeed('وضعیت آزمایش در پرونده ثبت شد.', id);
        },
      });
    },

    async saveSupplementOrder() {
      if (!plan) return;
      // The payload is built before the operation starts, and an incomplete draft is refused with
      // a message in the form.
      const input = supplementPayload(work.supplement);
      if (!input) {
        return fail('مکمل، مقدار دوز، دفعات، مدت، دستور مصرف و دلیل بالینی را کامل کن.', SUPPLEMENT_FORM);
      }
      await change('supplement-orders', {
        button: SUPPLEMENT_FORM,
        place: SUPPLEMENT_FORM,
        async act() {
          // Null means a new order, any other value is the id of the order to update.
          const { editingOrderId } = work;
          await writeOnce(
            () =>
              editingOrderId === null
                ? api.createSupplementOrder(plan.id, input)
                : api.updateSupplementOrder(editingOrderId, input),
            () => api.listSupplementOrders(plan.id),
            (orders) => orders.some((order) => isOrderOf(order, input)),
          );
          write(() => newOrder);
          succeed('دستور مکمل در پرونده ذخیره شد.', SUPPLEMENT_FORM);
        },
      });
    },

    // The button key includes the status, because an order has several step buttons. The outcome
    // is placed by id alone.
    async transitionSupplementOrder({ id }: SupplementOrder, status: SupplementTransition) {
      if (!plan) return;
      await change('supplement-orders', {
        button: `${status} ${id}`,
        place: id,
        async act() {
          // Id and status must both match, as another order may already have the same status.
          await writeOnce(
            () => api.transitionSupplementOrder(id, status),
            () => api.listSupplementOrders(plan.id),
            (orders) => orders.some((order) => order.id === id && order.status === status),
          );
          succeed('وضعیت دستور مکمل به‌روزرسانی شد.', id);
        },
      });
    },

    // Sets the contents and the id in one write, so the form never holds one order's text with
    // another order's id.
    editSupplementOrder: (order: SupplementOrder) =>
      write(() => ({ supplement: supplementDraftOf(order), editingOrderId: order.id })),
    cancelSupplementEdit: () => write(() => newOrder),
  };
}
