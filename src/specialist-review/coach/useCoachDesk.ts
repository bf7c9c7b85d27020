import { hashKey, useQueryClient } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { writeOnce } from '@/core/errors/lostAnswers';
import { useApi } from '@/session/useApi';
import { useConnectivityStatus } from '@/shell/connectivity/connectivityMonitor';
import { coachKeys } from '@/shell/queries/queryKeys';
import { useQuery } from '@/shell/queries/useQuery';
import { createCoachWorkoutReviewApi } from './coachReviewApi';
import { type CoachQueueView, type CoachWorkoutReview, type WorkoutReviewDraft } from './coachReviewRecords';
import {
  coachReviewErrorMessage,
  getCoachDraft,
  hasRequiredRejectionExplanation,
  isCoachReviewReadOnly,
} from './coachReviewRules';

/** Well before a lease runs out. */
const RENEWAL_PERIOD = 8 * 60 * 1000;

/** A draft as it is being edited; it belongs to one revision of its case. */
type Work = { revision: number; draft: WorkoutReviewDraft };

export type CoachDesk = ReturnType<typeof useCoachDesk>;

/** The coach's queues, the open case with its draft, and what is done with them, one thing at a time. */
export function useCoachDesk() {
  const api = useApi(createCoachWorkoutReviewApi);
  const queryClient = useQueryClient();
  const isOffline = useConnectivityStatus() === 'offline';
  const [view, setView] = useState<CoachQueueView>('pending');
  const [selectedId, setSelectedId] = useState<string | null>(null);
  // Kept by case for as long as the desk is shown, so that a look at the queue costs nothing.
  const [works, setWorks] = useState<Record<string, Work>>({});
  const [explanations, setExplanations] = useState<Record<string, string>>({});
  const [notice, setNotice] = useState<{ kind: 'danger' | 'success'; text: string } | null>(null);
  const [isBusy, setIsBusy] = useState(false);
  const [pressed, setPressed] = useState<string | null>(null);
  const busy = useRef(false);

  const queue = useQuery({ queryKey: coachKeys.list(view), queryFn: () => api.list(view) });
  const detail = useQuery({
    queryKey: coachKeys.detail(selectedId ?? 'selected'),
    queryFn: () => api.get(selectedId!),
    enabled: selectedId !== null,
  });
  const review = selectedId === null ? undefined : detail.data;
  const isReadOnly = review !== undefined && isCoachReviewReadOnly(review.status, isOffline);
  const work = review && works[review.id];
  const saved = review && getCoachDraft(review);
  const draft = work && work.revision === review.draft_revision && !isClosed(review) ? work.draft : saved;

  const keep = (reply: CoachWorkoutReview) => queryClient.setQueryData(coachKeys.detail(reply.id), reply);
  const forgetWork = (id: string) => setWorks(({ [id]: _, ...others }) => others);

  async function run(button: string, act: () => Promise<void>, onFailure?: () => Promise<unknown>) {
    if (busy.current) return;
    busy.current = true;
    setIsBusy(true);
    setPressed(button);
    setNotice(null);
    try {
      await act();
    } catch (failure) {
      setNotice({ kind: 'danger', text: coachReviewErrorMessage(failure) });
      await onFailure?.();
    } finally {
      busy.current = false;
      setIsBusy(false);
    }
  }

  const open = (id: string, isWaiting: boolean) =>
    run(
      id,
      async () => {
        const isClaim = isWaiting || view === 'pending';
        const read = () => api.get(id);
        keep(await (isClaim ? writeOnce(() => api.claim(id), read, isClaimed) : read()));
        setSelectedId(id);
        if (!isClaim) return;
        setView('mine');
        void queryClient.invalidateQueries({ queryKey: coachKeys.lists() });
      },
      queue.refetch,
    );

  const saveDraft = () =>
    run('save', async () => {
      if (!review || !draft || isReadOnly) return;
      keep(
        await writeOnce(
          () => api.saveDraft(review.id, asSent(draft)),
          () => api.get(review.id),
          (now) => isSameDraft(getCoachDraft(now), draft),
        ),
      );
      forgetWork(review.id);
      setNotice({ kind: 'success', text: 'پیش‌نویس با موفقیت ذخیره شد.' });
    });

  const decide = (kind: 'submit' | 'reject') =>
    run(kind, async () => {
      if (!review || isReadOnly) return;
      const explanation = explanations[review.id] ?? '';
      if (kind === 'reject' && !hasRequiredRejectionExplanation(explanation)) {
        return setNotice({ kind: 'danger', text: 'برای رد برنامه، توضیح اصلاحات الزامی است.' });
      }
      const fresh = await api.get(review.id);
      if (fresh.draft_revision !== review.draft_revision) {
        keep(fresh);
        return setNotice({
          kind: 'danger',
          text: 'نسخهٔ پرونده تغییر کرده است؛ پیش‌نویس جدید را بررسی کن.',
        });
      }
      keep(
        await writeOnce(
          () =>
            kind === 'submit'
              ? api.submitForMember(review.id, fresh.draft_revision)
              : api.reject(review.id, fresh.draft_revision, explanation.trim()),
          () => api.get(review.id),
          ({ status }) => status === decidedStatuses[kind],
        ),
      );
      forgetWork(review.id);
      setExplanations(({ [review.id]: _, ...others }) => others);
      setNotice({
        kind: 'success',
        text: kind === 'submit' ? 'پیشنهاد برای تأیید کاربر ارسال شد.' : 'برنامه برای اصلاح برگشت داده شد.',
      });
      await queryClient.invalidateQueries({ queryKey: coachKeys.lists() });
    });

  const renew = useEffectEvent(async (id: string) => {
    const before = queryClient.getQueryData<CoachWorkoutReview>(coachKeys.detail(id));
    try {
      const { lease_expires_at, draft_revision, status } = await api.renew(id);
      // Whatever has been saved or decided since is newer than this answer.
      queryClient.setQueryData<CoachWorkoutReview>(coachKeys.detail(id), (current) =>
        current === before && current?.draft_revision === draft_revision && current.status === status
          ? { ...current, lease_expires_at }
          : current,
      );
    } catch (failure) {
      setNotice({ kind: 'danger', text: coachReviewErrorMessage(failure) });
    }
  });
  const heldId = review?.status === 'claimed' && !isOffline ? review.id : null;
  useEffect(() => {
    if (heldId === null) return;
    const timer = setInterval(() => void renew(heldId), RENEWAL_PERIOD);
    return () => clearInterval(timer);
  }, [heldId]);

  return {
    view,
    queue,
    detail,
    review,
    draft,
    isOffline,
    isReadOnly,
    isBusy,
    /** Whether this button's operation is under way: opening a case goes by its id. */
    isWorking: (button: string) => isBusy && pressed === button,
    notice,
    hasOpenCase: selectedId !== null,
    /** Something in the draft has not been saved. */
    isChanged: Boolean(draft && saved) && !isSameDraft(saved!, draft!),
    explanation: (review && explanations[review.id]) ?? '',
    open,
    saveDraft,
    decide,
    close: () => setSelectedId(null),
    showQueue(next: CoachQueueView) {
      setView(next);
      setSelectedId(null);
    },
    /** Takes a change of the latest draft. */
    edit(change: (draft: WorkoutReviewDraft) => WorkoutReviewDraft) {
      if (!review || !saved || busy.current) return;
      setWorks((kept) => {
        const held = kept[review.id];
        const latest = held?.revision === review.draft_revision ? held.draft : saved;
        return { ...kept, [review.id]: { revision: review.draft_revision, draft: change(latest) } };
      });
    },
    explain: (text: string) => review && setExplanations((kept) => ({ ...kept, [review.id]: text })),
  };
}

const decidedStatuses = { submit: 'awaiting_member_acceptance', reject: 'rejected' };

const isClaimed = ({ status }: CoachWorkoutReview) => status === 'claimed';

/** Its draft is what was decided on. */
const isClosed = ({ status }: CoachWorkoutReview) => isCoachReviewReadOnly(status, false);

const asSent = (draft: WorkoutReviewDraft): WorkoutReviewDraft => ({
  ...draft,
  coach_note: draft.coach_note?.trim() || null,
});

/** Whichever revisions they were made for. */
const isSameDraft = (saved: WorkoutReviewDraft, draft: WorkoutReviewDraft) =>
  hashKey([asSent({ ...draft, expected_revision: saved.expected_revision })]) === hashKey([saved]);
