import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { writeOnce } from '@/core/errors/lostAnswers';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { useOneAtATime } from '@/nutrition-tracking/useOneAtATime';
import { useApi } from '@/session/useApi';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { physicianKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import {
  type CaseWork,
  memberRecords,
  type MemberRecord,
  NOTHING_TYPED,
  type OpenCase,
  type Operation,
} from './caseWork';
import { clinicalOperations } from './clinicalOperations';
import {
  createPhysicianNutritionReviewApi,
  type NutritionReviewQueueItem,
  type PhysicianDecision,
  type PhysicianQueueView,
} from './physicianReviewApi';
import {
  hasRequiredPhysicianDecisionNotes,
  isPhysicianPlanReadOnly,
  physicianErrorMessage,
  samePhysicianPlanRevision,
} from './physicianReviewRules';
import { planEdits } from './planEdits';

type DeskNotice = {
  kind: 'danger' | 'success';
  text: string;
  /** Beside what was pressed; left out, at the top of the page. */
  place?: string;
};

const MINUTE = 60_000;

const decidedStatuses = { approve: 'approved', request_changes: 'changes_requested', reject: 'rejected' };

const memberKey = (planId: string, record: MemberRecord) => physicianKeys.detail(`${planId}:${record}`);

export type PhysicianDesk = ReturnType<typeof usePhysicianDesk>;

/** The physician's queues, the open case with what is typed about it, and what is done with them, one thing at a time. */
export function usePhysicianDesk() {
  const api = useApi(createPhysicianNutritionReviewApi);
  const queryClient = useQueryClient();
  const isOffline = useConnectivityStatus() === 'offline';
  const { isBusy, run } = useOneAtATime();
  const [view, setView] = useState<PhysicianQueueView>('pending');
  const [selected, setSelected] = useState<{ item: NutritionReviewQueueItem; planId: string } | null>(null);
  // Kept by case for as long as the desk is shown, so that neither an edit nor a look at the queue costs a word.
  const [works, setWorks] = useState<Record<string, CaseWork>>({});
  const [notice, setNotice] = useState<DeskNotice | null>(null);
  const [pressed, setPressed] = useState<string | null>(null);

  const planId = selected?.planId ?? 'selected';
  const access = useQuery({ queryKey: [...physicianKeys.all, 'access'], queryFn: api.getAccess, retry: false });
  const queue = useQuery({ queryKey: physicianKeys.list(view), queryFn: () => api.list(view) });
  const isOpen = { enabled: selected !== null };
  const detail = useQuery({
    queryKey: physicianKeys.detail(planId),
    queryFn: () => api.getPlan(planId),
    // Every write reads the plan again first.
    staleTime: MINUTE,
    ...isOpen,
  });
  const medicalContext = useQuery({
    queryKey: memberKey(planId, 'medical-context'),
    queryFn: () => api.getMedicalContext(planId),
    ...isOpen,
  });
  const labs = useQuery({ queryKey: memberKey(planId, 'labs'), queryFn: () => api.getLabs(planId), ...isOpen });
  const supplementOrders = useQuery({
    queryKey: memberKey(planId, 'supplement-orders'),
    queryFn: () => api.listSupplementOrders(planId),
    ...isOpen,
  });
  const foods = useQuery({
    queryKey: [...physicianKeys.all, 'foods'],
    queryFn: api.listFoods,
    staleTime: 10 * MINUTE,
    ...isOpen,
  });
  const supplementCatalogue = useQuery({
    queryKey: [...physicianKeys.all, 'supplement-catalogue'],
    queryFn: api.listSupplementCatalogue,
    staleTime: 10 * MINUTE,
    ...isOpen,
  });

  const plan = selected === null ? undefined : detail.data;
  const isReadOnly =
    isOffline ||
    (plan !== undefined &&
      (view === 'approved' ||
        selected?.item.status === 'approved' ||
        isPhysicianPlanReadOnly(plan.review_status, isOffline)));
  const work = (selected && works[selected.item.review_id]) || NOTHING_TYPED;

  function write(change: (work: CaseWork) => Partial<CaseWork>) {
    if (!selected) return;
    const { review_id } = selected.item;
    setWorks((kept) => {
      const latest = kept[review_id] ?? NOTHING_TYPED;
      return { ...kept, [review_id]: { ...latest, ...change(latest) } };
    });
  }

  const fail = (text: string, place?: string) => setNotice({ kind: 'danger', text, place });
  const succeed = (text: string, place?: string) => setNotice({ kind: 'success', text, place });

  async function operate({ button, place, act, onFailure }: Operation): Promise<boolean> {
    let isDone = false;
    await run(async () => {
      setPressed(button);
      setNotice(null);
      try {
        await act();
        isDone = true;
      } catch (failure) {
        fail(physicianErrorMessage(failure), place);
        await onFailure?.();
      }
    });
    return isDone;
  }

  const reloadQueues = () => queryClient.invalidateQueries({ queryKey: physicianKeys.lists() });

  /** Shows the plan as it has become, unless the physician has left its case in the meantime. */
  function acceptPlan(from: string, next: NutritionPlan) {
    queryClient.setQueryData(physicianKeys.detail(next.id), next);
    for (const record of memberRecords) {
      const known = queryClient.getQueryState(memberKey(from, record));
      if (next.id !== from && known?.data !== undefined) {
        queryClient.setQueryData(memberKey(next.id, record), known.data, { updatedAt: known.dataUpdatedAt });
      }
    }
    setSelected((current) => (current && current.item === selected?.item ? { ...current, planId: next.id } : current));
    void reloadQueues();
  }

  async function revalidateSelected(shown: NutritionPlan): Promise<NutritionPlan | null> {
    const fresh = await api.getPlan(shown.id);
    if (samePhysicianPlanRevision(shown, fresh)) return fresh;
    acceptPlan(shown.id, fresh);
    write(() => ({ grams: {} }));
    fail('نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را دوباره بررسی کن.');
    return null;
  }

  const openCase = (item: NutritionReviewQueueItem) =>
    operate({
      button: item.review_id,
      onFailure: reloadQueues,
      async act() {
        if (isOffline) return fail('در حالت آفلاین امکان شروع یا بازخوانی پرونده وجود ندارد.');
        const isClaim = item.status === 'pending' || item.status === 'changes_requested';
        if (isClaim) {
          await writeOnce(
            () => api.claim(item.review_id),
            () => api.list('claimed'),
            (claimed) => claimed.some(({ review_id }) => review_id === item.review_id),
          );
        }
        // The case is the physician's by now; a plan that didn't come is asked for again in it.
        const opened = await api.getPlan(item.plan_id).catch(() => null);
        if (opened) queryClient.setQueryData(physicianKeys.detail(opened.id), opened);
        if (isClaim) setView('claimed');
        setSelected({ item, planId: opened?.id ?? item.plan_id });
        void reloadQueues();
      },
    });

  const decide = (action: PhysicianDecision) =>
    operate({
      button: action,
      async act() {
        if (!plan || isReadOnly) return;
        if (action !== 'approve' && !hasRequiredPhysicianDecisionNotes(work.notes)) {
          return fail('برای درخواست اصلاح یا رد برنامه، توضیح الزامی است.');
        }
        const fresh = await revalidateSelected(plan);
        if (!fresh) return;
        const notes = work.notes.trim() || null;
        const internalNotes = work.internalNotes.trim() || null;
        const decided = await writeOnce(
          () => api.action(fresh.id, fresh.id, action, notes, internalNotes),
          () => api.getPlan(fresh.id),
          ({ review_status }) => review_status === decidedStatuses[action],
        );
        acceptPlan(fresh.id, decided);
        write(() => ({ notes: '', internalNotes: '' }));
        succeed(action === 'approve' ? 'نسخه با موفقیت تأیید شد.' : 'تصمیم پزشک ثبت شد.');
      },
    });

  const openedCase: OpenCase = {
    api,
    plan: isReadOnly ? undefined : plan,
    work,
    write,
    operate,
    revalidateSelected,
    acceptPlan,
    reload: (record) =>
      queryClient.invalidateQueries({
        queryKey: record === 'plan' ? physicianKeys.detail(planId) : memberKey(planId, record),
      }),
    fail,
    succeed,
  };

  return {
    view,
    access,
    queue,
    detail,
    medicalContext,
    labs,
    supplementOrders,
    foods,
    supplementCatalogue,
    /** The case as it stood in the queue. */
    review: selected?.item,
    work,
    isOffline,
    isReadOnly,
    isBusy,
    notice,
    /** Whether this button's operation is under way; it goes by the id of what it opens, the decision, and so on. */
    isWorking: (button: string) => isBusy && pressed === button,
    dismissNotice: () => setNotice(null),
    openCase,
    decide,
    ...planEdits(openedCase),
    ...clinicalOperations(openedCase),
    close: () => setSelected(null),
    showQueue(next: PhysicianQueueView) {
      setView(next);
      setSelected(null);
    },
    write,
  };
}
