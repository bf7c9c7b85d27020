import { type LabDocument, type SupplementOrder } from '@/nutrition-tracking/clinical/clinicalRecords';
import { ifSoon } from '@/shell/queries/ifSoon';
import { type OpenCase } from './physicianCase';
import { type PhysicianNutritionReviewApi } from './physicianReviewApi';
import { isOrderOf, namedTests, supplementDraftOf, supplementPayload } from './supplementDraft';

export type SupplementTransition = Parameters<PhysicianNutritionReviewApi['transitionSupplementOrder']>[1];

/** The `noticeId`s of the two forms. */
export const LAB_REQUEST = 'lab request';
export const SUPPLEMENT_FORM = 'supplement form';

/** The writes for laboratory tests and supplements of the member in the open case. */
export function clinicalWrites({ api, plan, work, changeTyped, clear, run, revalidateSelected, refuse }: OpenCase) {
  const findOrder = async (planId: string, isIt: (order: SupplementOrder) => boolean) =>
    (await api.listSupplementOrders(planId)).find(isIt);

  return {
    requestLabs() {
      if (!plan) return;
      const tests = namedTests(work().requestedTests);
      if (tests.length === 0) return refuse(LAB_REQUEST, 'حداقل یک آزمایش را وارد کن.');
      const { notes, labReviewNotes } = work();
      run({
        button: LAB_REQUEST,
        noticeId: LAB_REQUEST,
        done: 'درخواست آزمایش برای پرونده ثبت شد.',
        before: () => revalidateSelected(plan),
        // No `proof`: physicians can't read the lab requests, and the case's status may come from an earlier request.
        send: ({ id }) =>
          api.requestLabs(id, id, tests, labReviewNotes.trim() || notes.trim() || 'برای بررسی ایمن‌تر برنامه'),
        // Clears the sent text. Otherwise it would be sent again with the review of a result or with the decision.
        onDone: () => clear(labReviewNotes.trim() ? { labReviewNotes } : { notes }),
      });
    },

    reviewLab({ id, review_notes }: LabDocument, status: 'reviewed' | 'requires_follow_up') {
      if (!plan) return;
      const { labReviewNotes, ...typed } = work();
      const notes = labReviewNotes.trim() || review_notes || typed.notes.trim() || null;
      run({
        button: id,
        noticeId: id,
        done: 'وضعیت آزمایش در پرونده ثبت شد.',
        send: () => api.reviewLab(id, status, notes),
        proof: async () =>
          (await api.getLabs(plan.id)).find(
            (lab) => lab.id === id && lab.review_status === status && (lab.review_notes ?? null) === notes,
          ),
        // Clears the note, which was about this document.
        onDone: () => clear({ labReviewNotes }),
      });
    },

    saveSupplementOrder() {
      if (!plan) return;
      const { supplement, changedOrder } = work();
      const input = supplementPayload(changedOrder?.supplement ?? supplement);
      if (!input) {
        return refuse(SUPPLEMENT_FORM, 'مکمل، مقدار دوز، دفعات، مدت، دستور مصرف و دلیل بالینی را کامل کن.');
      }
      run({
        button: SUPPLEMENT_FORM,
        noticeId: SUPPLEMENT_FORM,
        done: 'دستور مکمل در پرونده ذخیره شد.',
        // Only `proof` needs these orders, so the write doesn't wait long for them.
        before: async () => (changedOrder ? [] : ifSoon(api.listSupplementOrders(plan.id))),
        send: () =>
          changedOrder ? api.updateSupplementOrder(changedOrder.id, input) : api.createSupplementOrder(plan.id, input),
        proof: async (known) =>
          known &&
          findOrder(
            plan.id,
            (order) =>
              (changedOrder ? order.id === changedOrder.id : !known.some(({ id }) => id === order.id)) &&
              isOrderOf(order, input),
          ),
        onDone: () => clear(changedOrder ? { changedOrder } : { supplement }),
      });
    },

    transitionSupplementOrder({ id }: SupplementOrder, status: SupplementTransition) {
      if (!plan) return;
      run({
        button: `${status} ${id}`,
        noticeId: id,
        done: 'وضعیت دستور مکمل به‌روزرسانی شد.',
        send: () => api.transitionSupplementOrder(id, status),
        proof: () => findOrder(plan.id, (order) => order.id === id && order.status === status),
      });
    },

    editSupplementOrder: (order: SupplementOrder) =>
      changeTyped(() => ({ changedOrder: { id: order.id, supplement: supplementDraftOf(order) } })),
    cancelSupplementEdit: () => changeTyped(() => ({ changedOrder: null })),
  };
}
