import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { type NutritionPlan } from '@/nutrition-plans/plans/nutritionPlanRecords';
import { useOneAtATime } from '@/nutrition-tracking/useOneAtATime';
import { useApi } from '@/session/useApi';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { physicianKeys } from '@/shell/queries/queryKeys';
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

/** What has been typed about one revision of a plan. */
type RevisionWork = { notes: string; internalNotes: string };

const NOTHING_TYPED: RevisionWork = { notes: '', internalNotes: '' };

const MINUTE = 60_000;

/** What the service knows of the member beside the plan; it stays the same when the plan gets a new revision. */
const memberRecords = ['medical-context'] as const;
const memberKey = (planId: string, record: (typeof memberRecords)[number]) =>
  physicianKeys.detail(`${planId}:${record}`);

export type PhysicianDesk = ReturnType<typeof usePhysicianDesk>;

/** The physician's queues, the open case with what is typed about it, and what is done with them, one thing at a time. */
export function usePhysicianDesk() {
  const api = useApi(createPhysicianNutritionReviewApi);
  const queryClient = useQueryClient();
  const isOffline = useConnectivityStatus() === 'offline';
  const { isBusy, run } = useOneAtATime();
  const [view, setView] = useState<PhysicianQueueView>('pending');
  const [selected, setSelected] = useState<{ item: NutritionReviewQueueItem; planId: string } | null>(null);
  // Kept by revision for as long as the desk is shown, so that a look at the queue costs nothing.
  const [works, setWorks] = useState<Record<string, RevisionWork>>({});
  const [notice, setNotice] = useState<{ kind: 'danger' | 'success'; text: string } | null>(null);

  const planId = selected?.planId ?? 'selected';
  const access = useQuery({ queryKey: [...physicianKeys.all, 'access'], queryFn: api.getAccess, retry: false });
  const queue = useQuery({ queryKey: physicianKeys.list(view), queryFn: () => api.list(view) });
  const detail = useQuery({
    queryKey: physicianKeys.detail(planId),
    queryFn: () => api.getPlan(planId),
    enabled: selected !== null,
    // Every write reads the plan again first.
    staleTime: MINUTE,
  });
  const medicalContext = useQuery({
    queryKey: memberKey(planId, 'medical-context'),
    queryFn: () => api.getMedicalContext(planId),
    enabled: selected !== null,
  });

  const plan = selected === null ? undefined : detail.data;
  const isReadOnly =
    isOffline ||
    (plan !== undefined &&
      (view === 'approved' ||
        selected?.item.status === 'approved' ||
        isPhysicianPlanReadOnly(plan.review_status, isOffline)));
  const revision = plan && `${plan.id} ${plan.revision}`;
  const work = (revision && works[revision]) || NOTHING_TYPED;

  const fail = (text: string) => setNotice({ kind: 'danger', text });
  const succeed = (text: string) => setNotice({ kind: 'success', text });

  const operate = (act: () => Promise<void>, onFailure?: () => Promise<unknown>) =>
    run(async () => {
      setNotice(null);
      try {
        await act();
      } catch (failure) {
        fail(physicianErrorMessage(failure));
        await onFailure?.();
      }
    });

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
    setSelected((current) => (current?.planId === from ? { ...current, planId: next.id } : current));
    void reloadQueues();
  }

  /** The plan as the service has it, if that is still what the physician has before them. */
  async function revalidateSelected(shown: NutritionPlan): Promise<NutritionPlan | null> {
    const fresh = await api.getPlan(shown.id);
    if (samePhysicianPlanRevision(shown, fresh)) return fresh;
    acceptPlan(shown.id, fresh);
    fail('نسخهٔ پرونده تغییر کرده است؛ نسخهٔ تازه را دوباره بررسی کن.');
    return null;
  }

  const openCase = (item: NutritionReviewQueueItem) =>
    operate(async () => {
      if (isOffline) return fail('در حالت آفلاین امکان شروع یا بازخوانی پرونده وجود ندارد.');
      if (item.status === 'pending' || item.status === 'changes_requested') {
        await api.claim(item.review_id);
        setView('claimed');
      }
      const opened = await api.getPlan(item.plan_id);
      queryClient.setQueryData(physicianKeys.detail(opened.id), opened);
      setSelected({ item, planId: opened.id });
      void reloadQueues();
    }, reloadQueues);

  const decide = (action: PhysicianDecision) =>
    operate(async () => {
      if (!plan || isReadOnly) return;
      if (action !== 'approve' && !hasRequiredPhysicianDecisionNotes(work.notes)) {
        return fail('برای درخواست اصلاح یا رد برنامه، توضیح الزامی است.');
      }
      const fresh = await revalidateSelected(plan);
      if (!fresh) return;
      const notes = work.notes.trim() || null;
      const internalNotes = work.internalNotes.trim() || null;
      acceptPlan(fresh.id, await api.action(fresh.id, fresh.id, action, notes, internalNotes));
      succeed(action === 'approve' ? 'نسخه با موفقیت تأیید شد.' : 'تصمیم پزشک ثبت شد.');
    });

  return {
    view,
    access,
    queue,
    detail,
    medicalContext,
    plan,
    /** The case as it stood in the queue. */
    review: selected?.item,
    work,
    isOffline,
    isReadOnly,
    isBusy,
    notice,
    openCase,
    decide,
    close: () => setSelected(null),
    showQueue(next: PhysicianQueueView) {
      setView(next);
      setSelected(null);
    },
    write(change: Partial<RevisionWork>) {
      if (!revision) return;
      setWorks((kept) => ({ ...kept, [revision]: { ...NOTHING_TYPED, ...kept[revision], ...change } }));
    },
  };
}
