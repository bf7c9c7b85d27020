/*
 * Drives the capture as a small state machine: the step says which page is due, and the course
 * pairs the service's session with the phone's draft. Creating a session sets the course and opens
 * the first capture; each confirmed photo then updates session, draft and held files together and
 * moves on to the next view or the review. Submitting uploads the held photos still pending,
 * submits the session with the consents and starts the analysis. The course is refreshed after
 * each successful request, so another attempt continues from the latest known session.
 */
import { useState } from 'react';
import { ApiError, TransportError } from '@/core/errors/apiError';
import { useApi } from '@/session/useApi';
import { ifSoon } from '@/shell/queries/ifSoon';
import { type Caller, useWrite } from '@/shell/queries/useWrite';
import { findStartedAnalysis, photoUpload, sessionStart } from '../session/bodyWrites';
import { createBodyPhotoApi } from '../session/bodyPhotoApi';
import {
  type BodyPhotoAnalysis,
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoView,
  bodyPhotoViews,
  type PreparedBodyPhoto,
} from '../session/bodyPhotoRecords';
import { useCacheAnalysis } from '../session/bodyQueries';
import {
  type BodyPhotoFlowDraft,
  createBodyPhotoFlowDraft,
  draftForCapturedBodyPhoto,
  firstMissingBodyPhotoView,
  nextLocalBodyPhotoView,
  pendingLocalBodyPhotoViews,
} from '../session/captureDraft';
import { type SecureBodyPhotoDraftStore } from '../session/SecureBodyPhotoDraftStore';
import { type WizardState } from './loadWizardState';
import { useHeldPhotos } from './useHeldPhotos';

/**
 * Counts only the photos this attempt has to upload, not all views. With two pending, `completed`
 * and `total` go 0/2, 0/2, 1/2, 2/2, and `activeView` is null in the first and last state.
 */
export type SubmissionProgressState = { activeView: BodyPhotoView | null; completed: number; total: number };

/**
 * Only a capture carries a view, so the compiler demands a check of `name` before `view` can be
 * read.
 */
type Step = { name: 'requirements' } | { name: 'capture'; view: BodyPhotoView } | { name: 'review' | 'submitted' };

/** The current session, with its draft on the phone. */
type Course = { session: BodyPhotoSession; draft: BodyPhotoFlowDraft };

type WizardOptions = {
  userId: string;
  store: SecureBodyPhotoDraftStore;
  /** The restored capture, or a new one. */
  start: WizardState;
  purpose: BodyPhotoPurpose;
  /** Called after a new session has been created. From then on, a reload can resume it. */
  onSessionStarted?: () => void;
};

/** Thrown instead of starting the analysis if the service still has the model-training consent that was withdrawn. */
export const CONSENT_IS_STORED = new ApiError(422, 'The withdrawn consent is stored.');

/**
 * A null view means that no photo is left to take, which leads to the review.
 */
const stepFor = (view: BodyPhotoView | null): Step => (view ? { name: 'capture', view } : { name: 'review' });

/** The steps from the measurements through three photos to a submitted analysis. */
export function useBodyAnalysisWizard({ userId, store, start, purpose, onSessionStarted }: WizardOptions) {
  const api = useApi(createBodyPhotoApi);
  const { session: found, draft: foundDraft } = start;
  // A restored session skips the measurements and opens at the view its draft points to.
  const [step, setStep] = useState<Step>(found ? stepFor(foundDraft.current_view) : { name: 'requirements' });
  const [course, setCourse] = useState<Course | null>(found && { session: found, draft: foundDraft });
  const [consents, setConsents] = useState({
    processing: found?.operational_processing_consent?.granted ?? false,
    training: found?.model_training_consent?.granted ?? false,
  });
  const [progress, setProgress] = useState<SubmissionProgressState | null>(null);
  const held = useHeldPhotos();
  const cacheAnalysis = useCacheAnalysis();

  const heldViews = bodyPhotoViews.filter((view) => held.photos[view]);
  // A view counts as covered by a photo on the phone or in the session. After a resume the held
  // photos are empty, so the session's photos alone can cover a view.
  const coveredViews = bodyPhotoViews.filter(
    (view) => held.photos[view] || course?.session.photos.some((photo) => photo.view === view),
  );

  // A failed save does no harm: the session can still be resumed from the history.
  const keep = (draft: BodyPhotoFlowDraft) => void store.save(userId, draft).catch(() => undefined);

  // The state is set even if the member has left, so the new session's draft is still saved; only
  // the callback depends on their presence.
  const beginning = useWrite<void, BodyPhotoSession, string[] | null>(() => ({
    ...sessionStart(api, purpose),
    onDone(session, caller) {
      const draft = createBodyPhotoFlowDraft(purpose, session.id, session);
      keep(draft);
      setCourse({ session, draft });
      // Consent belongs to one session, so a new one starts with neither given.
      setConsents({ processing: false, training: false });
      setStep(stepFor(draft.current_view));
      if (caller.isHere()) onSessionStarted?.();
    },
  }));

  async function submit(
    known: BodyPhotoSession,
    draft: BodyPhotoFlowDraft,
    caller: Caller,
  ): Promise<BodyPhotoAnalysis> {
    // Replaced by `next` after each response, so the later requests and the completeness check see
    // the newest session.
    let session = known;
    const pending = pendingLocalBodyPhotoViews(session, heldViews);
    const total = pending.length;

    /** Sends a request, or stops the submission if the member has left. */
    async function next(request: () => Promise<BodyPhotoSession>) {
      // Checked before each request rather than during it: a request already sent is completed,
      // and the following one is not made.
      if (!caller.isHere()) throw new TransportError('aborted');
      session = await request();
      setCourse({ session, draft });
    }

    setProgress({ activeView: null, completed: 0, total });
    // The index equals the number of uploads already finished, because they run one after the
    // other. For the second photo it is 1.
    for (const [completed, view] of pending.entries()) {
      setProgress({ activeView: view, completed, total });
      await next(() => photoUpload(api, session.id, view).send(held.photos[view]!));
    }
    setProgress({ activeView: null, completed: total, total });
    // Stops before the submission if the service's record still lacks a view after the uploads.
    if (firstMissingBodyPhotoView(session) !== null) throw new Error('Three cropped body photos are required');
    await next(() =>
      api.submitSession(session.id, consents.processing, consents.training).catch(async (error: unknown) => {
        // Only the invalid-state code is treated as a sign of an earlier submission; any other
        // error ends this attempt.
        if (!(error instanceof ApiError) || error.code !== 'BODY_PHOTO_SESSION_STATE_INVALID') throw error;
        // An earlier attempt has submitted the session, but its analysis wasn't started.
        const stored = consents.training ? null : await ifSoon(api.getSession(session.id));
        // Goes on when training consent is given now, when the lookup yields no session, or when
        // no granted consent is stored.
        if (!stored?.model_training_consent?.granted) return session;
        // Ticks the consent again to match what the service holds. If the member then submits once
        // more, `consents.training` is true, the lookup is skipped and the analysis starts.
        setConsents({ ...consents, training: true });
        throw CONSENT_IS_STORED;
      }),
    );
    // Runs even if the member has left, so that a submitted session gets its analysis.
    return api.startAnalysis(session.id);
  }

  // Receives the course as it was when submission was pressed. The photo files are released only
  // in `onDone`, so a failed attempt can send them again.
  const submission = useWrite<Course, BodyPhotoAnalysis>(({ session, draft }) => ({
    send: (_, caller) => submit(session, draft, caller),
    proof: () => findStartedAnalysis(api, session.id),
    onDone(analysis) {
      cacheAnalysis(session.id, analysis);
      held.forget();
      setStep({ name: 'submitted' });
    },
  }));

  return {
    step,
    course,
    consents,
    setConsents,
    heldPhotos: held.photos,
    coveredViews,
    beginning,
    submission,
    progress,

    // `session` is the one that came with the confirmed photo and replaces the course's.
    // `heldViews` doesn't yet contain this photo, so `view` is passed separately when the next
    // view is chosen.
    captureConfirmed(photo: PreparedBodyPhoto, session: BodyPhotoSession) {
      if (!course || step.name !== 'capture') return;
      const { view } = step;
      const next = nextLocalBodyPhotoView(session, heldViews, view);
      const draft = draftForCapturedBodyPhoto(course.draft, view, next);
      keep(draft);
      // For a retake this also deletes the file of the photo it replaces.
      held.hold(view, photo);
      setCourse({ session, draft });
      setStep(stepFor(next));
    },
    retake: (view: BodyPhotoView) => setStep({ name: 'capture', view }),

    /** Saves the member's settings of the silhouette. */
    patchDraft(patch: Partial<Pick<BodyPhotoFlowDraft, 'ghost_scale' | 'side_profile'>>) {
      if (!course) return;
      const draft = { ...course.draft, ...patch, updated_at: Date.now() };
      setCourse({ ...course, draft });
      keep(draft);
    },

    submitAnalysis() {
      // Does nothing until every view is covered and processing consent is given. Training consent
      // is optional and doesn't block the submission.
      if (course && coveredViews.length === bodyPhotoViews.length && consents.processing) submission.run(course);
    },
  };
}
