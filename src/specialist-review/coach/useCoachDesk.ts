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

/** What has been typed about one case. */
type CaseWork = {
  /** Belongs to the revision that it expects; null as long as nothing differs from that. */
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

/** Whether something in the draft has not been saved, and whether it was saved elsewhere since it was begun. */
export const draftState = ({ review, draftIn }: CoachDesk) => {
  const saved = getCoachDraft(review!);
  return (work: CaseWork): 'saved' | 'changed' | 'outdated' => {
    const draft = draftIn(work);
    if (isSaved(saved, draft)) return 'saved';
    return draft.expected_revision < saved.expected_revision ? 'outdated' : 'changed';
  };
};

export type CoachDesk = ReturnType<typeof useCoachDesk>;

/** Where what comes of saving and of deciding is said. */
export const SAVING = 'saving';
export const DECISION = 'decision';

/** The coach's desk, with the draft of the open case and what becomes of it. */
export function useCoachDesk() {
  const api = useApi(createCoachWorkoutReviewApi);
  const desk = useDesk(coachDesk, api);
  const { shown: review, changeTyped, isOffline, run, unmoved, keep, clear, refuse } = desk;
  const { claimFailure, underClaim } = useClaims(api, desk);

  const isReadOnly = review !== undefined && isCoachReviewReadOnly(review.status, isOffline);
  const saved = useMemo(() => review && getCoachDraft(review), [review]);
  // What a closed case was decided on is its own draft.
  const isClosed = review !== undefined && isCoachReviewReadOnly(review.status, false);

  /** Takes a change of the latest draft. */
  const edit = useCallback(
    (change: (draft: WorkoutReviewDraft) => WorkoutReviewDraft) =>
      saved && changeTyped((latest) => ({ draft: ownDraft(saved, change(currentDraft(saved, latest.draft))) })),
    [saved, changeTyped],
  );

  const discard = useCallback(() => void changeTyped(() => ({ draft: null })), [changeTyped]);
  // Decided elsewhere: the unsent words can be read until the case is left or comes back, and no longer.
  useEffect(() => (isClosed ? discard : undefined), [isClosed, discard]);

  const draftIn = ({ draft }: CaseWork) => currentDraft(saved!, isClosed ? null : draft);

  return {
    ...desk,
    review,
    isReadOnly,
    /** The draft that the coach goes on with. */
    draftIn,
    /** What has no field any more. */
    unsentIn: ({ draft, explanation }: CaseWork) =>
      [...(isClosed && draft ? unsavedTexts(saved!, draft) : []), isReadOnly ? explanation.trim() : '']
        .filter(Boolean)
        .join('\n'),
    claimFailure,
    edit,
    explain: (explanation: string) => changeTyped(() => ({ explanation })),
    /** Gives up what has not been saved. */
    discard,
    /** The next save puts the coach's own draft in the place of the newer one. */
    keepOwn: () => edit((own) => ({ ...own, expected_revision: saved!.expected_revision })),

    saveDraft() {
      if (!review || isReadOnly) return;
      const work = desk.work();
      const sent = withTrimmedNote(draftIn(work));
      run({
        button: 'save',
        place: SAVING,
        done: 'پیش‌نویس با موفقیت ذخیره شد.',
        send: () => underClaim(review.id, () => api.saveDraft(review.id, sent)),
        async proof() {
          const now = await api.get(review.id);
          return now.draft_revision > sent.expected_revision && isSaved(getCoachDraft(now), sent) ? now : null;
        },
        onDone(next) {
          keep(next);
          // A letter may have come after the press.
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
        place: DECISION,
        done: kind === 'submit' ? 'پیشنهاد برای تأیید کاربر ارسال شد.' : 'برنامه برای اصلاح برگشت داده شد.',
        before: () => unmoved(review),
        send: ({ draft_revision }) =>
          underClaim(review.id, () =>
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
