import { useCallback, useEffect, useMemo } from 'react';
import { useApi } from '@/session/useApi';
import { coachKeys } from '@/shell/queries/queryKeys';
import { type DeskKind, useDesk } from '../desk/useDesk';
import { currentDraft, isSaved, ownDraft, unsavedTexts, withTrimmedNote } from './coachDraft';
import { type CoachWorkoutReviewApi, createCoachWorkoutReviewApi } from './coachReviewApi';
import {
  type CoachQueueView,
  type CoachWorkoutReview,
  type WorkoutReviewDraft,
  type WorkoutReviewQueueItem,
} from './coachReviewRecords';
import {
  coachReviewErrorMessage,
  getCoachDraft,
  hasRequiredRejectionExplanation,
  isCoachReviewReadOnly,
} from './coachReviewRules';
import { useClaims } from './useClaims';

/** What the coach has typed about one case. */
type CaseWork = {
  /** The coach's unsaved draft; null while it equals the saved one. */
  draft: WorkoutReviewDraft | null;
  explanation: string;
};

const coachDesk: DeskKind<CoachWorkoutReviewApi, CoachQueueView, WorkoutReviewQueueItem, CoachWorkoutReview, CaseWork> =
  {
    keys: coachKeys,
    queues: { waiting: 'pending', own: 'mine' },
    list: (api, view) => api.list(view),
    claim: (api, { id }) => api.claim(id),
    read: (api, { id }) => api.get(id),
    idOf: ({ id }) => id,
    isFree: ({ status }, view) => status === 'pending' || view === 'pending',
    isUnderReview: ({ status }) => status === 'claimed',
    revisionOf: ({ draft_revision }) => draft_revision,
    isSame: (seen, now) => seen.draft_revision === now.draft_revision,
    nothingTyped: { draft: null, explanation: '' },
    messageOf: coachReviewErrorMessage,
    movedOn: 'نسخهٔ پرونده تغییر کرده است؛ پیش‌نویس جدید را بررسی کن.',
  };

/** The state of the draft. "outdated" means that it isn't saved and another device has saved a newer version. */
export const draftState = ({ review, draftIn }: CoachDesk) => {
  const saved = getCoachDraft(review!);
  return (work: CaseWork): 'saved' | 'changed' | 'outdated' => {
    const draft = draftIn(work);
    if (isSaved(saved, draft)) return 'saved';
    return draft.expected_revision < saved.expected_revision ? 'outdated' : 'changed';
  };
};

export type CoachDesk = ReturnType<typeof useCoachDesk>;

/** The `noticeId`s of a save and of a decision. */
export const SAVING = 'saving';
export const DECISION = 'decision';

/** The coach's desk, with the draft of the open case and its writes. */
export function useCoachDesk() {
  const api = useApi(createCoachWorkoutReviewApi);
  const desk = useDesk(coachDesk, api);
  const { shown: review, changeTyped, isOffline, run, revalidateSelected, keep, clear, refuse } = desk;
  const { claimFailure, underClaim } = useClaims(api, desk);

  const isReadOnly = review !== undefined && isCoachReviewReadOnly(review.status, isOffline);
  const saved = useMemo(() => review && getCoachDraft(review), [review]);
  // A closed case shows the saved draft, not the coach's unsaved changes.
  const isClosed = review !== undefined && isCoachReviewReadOnly(review.status, false);

  /** Applies a change to the latest draft. */
  const edit = useCallback(
    (change: (draft: WorkoutReviewDraft) => WorkoutReviewDraft) =>
      saved && changeTyped((latest) => ({ draft: ownDraft(saved, change(currentDraft(saved, latest.draft))) })),
    [saved, changeTyped],
  );

  const discard = useCallback(() => void changeTyped(() => ({ draft: null })), [changeTyped]);
  // Discards a closed case's draft when the coach leaves the case. Until then, `unsentIn` shows it.
  useEffect(() => (isClosed ? discard : undefined), [isClosed, discard]);

  const draftIn = ({ draft }: CaseWork) => currentDraft(saved!, isClosed ? null : draft);

  return {
    ...desk,
    review,
    isReadOnly,
    /** The draft on screen. */
    draftIn,
    /** The typed texts that no field shows any more, because the case has become read-only. */
    unsentIn: ({ draft, explanation }: CaseWork) =>
      [...(isClosed && draft ? unsavedTexts(saved!, draft) : []), isReadOnly ? explanation.trim() : '']
        .filter(Boolean)
        .join('\n'),
    claimFailure,
    edit,
    explain: (explanation: string) => changeTyped(() => ({ explanation })),
    discard,
    /** Lets the next save replace the newer draft from another device. */
    keepOwn: () => edit((own) => ({ ...own, expected_revision: saved!.expected_revision })),

    saveDraft() {
      if (!review || isReadOnly) return;
      const work = desk.work();
      const sent = withTrimmedNote(draftIn(work));
      run({
        button: 'save',
        noticeId: SAVING,
        done: 'پیش‌نویس با موفقیت ذخیره شد.',
        send: () => underClaim(review, () => api.saveDraft(review.id, sent)),
        async proof() {
          const now = await api.get(review.id);
          return now.draft_revision > sent.expected_revision && isSaved(getCoachDraft(now), sent) ? now : null;
        },
        onDone(next) {
          keep(next);
          // Clears the unsaved draft, unless it was edited since the press.
          changeTyped(({ draft: latest }) => ({
            draft: latest && latest !== work.draft ? { ...latest, expected_revision: next.draft_revision } : null,
          }));
        },
      });
    },

    decide(kind: 'submit' | 'reject') {
      if (!review || isReadOnly) return;
      const work = desk.work();
      if (kind === 'reject' && !hasRequiredRejectionExplanation(work.explanation)) {
        return refuse(DECISION, 'برای رد برنامه، توضیح اصلاحات الزامی است.');
      }
      const explanation = work.explanation.trim();
      run({
        button: kind,
        noticeId: DECISION,
        done: kind === 'submit' ? 'پیشنهاد برای تأیید کاربر ارسال شد.' : 'برنامه برای اصلاح برگشت داده شد.',
        before: () => revalidateSelected(review),
        send: ({ draft_revision }) =>
          underClaim(review, () =>
            kind === 'submit'
              ? api.submitForMember(review.id, draft_revision)
              : api.reject(review.id, draft_revision, explanation),
          ),
        async proof(before) {
          const now = await api.get(review.id);
          const isDone =
            kind === 'submit'
              ? isWithMember(now) && !isWithMember(before) && now.draft_revision === before.draft_revision
              : now.status === 'rejected' && now.source_plan.coach_review?.coach_note === explanation;
          return isDone ? now : null;
        },
        onDone(next) {
          keep(next);
          discard();
          if (kind === 'reject') clear({ explanation: work.explanation });
        },
      });
    },
  };
}

const isWithMember = ({ status }: CoachWorkoutReview) => status === 'awaiting_member_acceptance';
