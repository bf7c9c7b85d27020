import { useApi } from '@/session/useApi';
import { physicianKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { useDesk } from '../desk/useDesk';
import { clinicalWrites, SUPPLEMENT_FORM } from './clinicalWrites';
import { freshCase, physicianDesk } from './physicianCase';
import { createPhysicianNutritionReviewApi, type PhysicianDecision } from './physicianReviewApi';
import { hasRequiredPhysicianDecisionNotes, isPhysicianPlanReadOnly } from './physicianReviewRules';
import { planEdits } from './planEdits';

const decidedStatuses = { approve: 'approved', request_changes: 'changes_requested', reject: 'rejected' };

/** The `noticeId` of a decision. */
export const DECISION = 'decision';

export type PhysicianDesk = ReturnType<typeof usePhysicianDesk>;

/** The physician's desk: the plan of the open case, the records of its member, and the writes to both. */
export function usePhysicianDesk() {
  const api = useApi(createPhysicianNutritionReviewApi);
  const desk = useDesk(physicianDesk, api);
  const { id, item, shown: plan, view, isOffline } = desk;

  const access = useQuery({ queryKey: [...physicianKeys.all, 'access'], queryFn: api.getAccess, retry: false });
  const isOpen = { enabled: id !== null };
  const planId = plan?.id ?? item?.plan_id ?? '';
  // The keys contain the id of the case, not of the plan. An edit changes the plan's id, but not these records.
  const memberKey = (record: string) => physicianKeys.detail(`${id ?? 'selected'}:${record}`);
  const medicalContext = useQuery({
    queryKey: memberKey('medical-context'),
    queryFn: () => api.getMedicalContext(planId),
    ...isOpen,
  });
  const labs = useQuery({ queryKey: memberKey('labs'), queryFn: () => api.getLabs(planId), ...isOpen });
  const supplementOrders = useQuery({
    queryKey: memberKey('supplement-orders'),
    queryFn: () => api.listSupplementOrders(planId),
    ...isOpen,
  });
  const foods = useQuery({
    queryKey: [...physicianKeys.all, 'foods'],
    queryFn: api.listFoods,
    staleTime: 'static',
    ...isOpen,
  });
  const supplementCatalogue = useQuery({
    queryKey: [...physicianKeys.all, 'supplement-catalogue'],
    queryFn: api.listSupplementCatalogue,
    staleTime: 'static',
    ...isOpen,
  });

  const isClosed =
    plan !== undefined &&
    (view === 'approved' || item?.status === 'approved' || isPhysicianPlanReadOnly(plan.review_status, false));
  const isReadOnly = isOffline || isClosed;
  const openCase = { ...desk, api, plan: isReadOnly ? undefined : plan };

  return {
    ...desk,
    plan,
    access,
    medicalContext,
    labs,
    supplementOrders,
    foods,
    supplementCatalogue,
    isClosed,
    isReadOnly,
    ...planEdits(openCase),
    ...clinicalWrites(openCase),

    close() {
      // Clears the fields, unless a write is pending that hasn't succeeded. After a success there is a `notice`,
      // although `isBusy` stays true during the refetch.
      if (!desk.isBusy || desk.notice) desk.changeTyped(() => freshCase);
      // Clears only `changedOrder`, which may be outdated when the case is opened again.
      else if (!desk.isWorking(SUPPLEMENT_FORM)) desk.changeTyped(() => ({ changedOrder: null }));
      desk.close();
    },

    decide(action: PhysicianDecision) {
      if (!plan || isReadOnly) return;
      const work = desk.work();
      if (action !== 'approve' && !hasRequiredPhysicianDecisionNotes(work.notes)) {
        return desk.refuse(DECISION, 'برای درخواست اصلاح یا رد برنامه، توضیح الزامی است.');
      }
      const notes = work.notes.trim() || null;
      const internalNotes = work.internalNotes.trim() || null;
      desk.run({
        button: action,
        noticeId: DECISION,
        done: action === 'approve' ? 'نسخه با موفقیت تأیید شد.' : 'تصمیم پزشک ثبت شد.',
        before: () => desk.revalidateSelected(plan),
        send: ({ id: revision }) => api.action(revision, revision, action, notes, internalNotes),
        async proof({ id: revision }) {
          // No response contains the confidential note, so nothing proves that it arrived.
          if (internalNotes !== null) return null;
          const now = await api.getPlan(revision);
          const isDone = now.review_status === decidedStatuses[action];
          return isDone && (notes === null || now.physician_user_visible_notes === notes) ? now : null;
        },
        onDone(next) {
          desk.keep(next);
          desk.clear({ notes: work.notes, internalNotes: work.internalNotes });
        },
      });
    },
  };
}
