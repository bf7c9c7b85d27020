import { useEffect, useEffectEvent, useState } from 'react';
import { ApiError } from '@/core/errors/apiError';
import { type AppErrorOptions, resolveAppError } from '@/core/errors/resolveAppError';
import { isRetryableStatus } from '@/core/errors/retryableStatus';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { createBodyPhotoApi } from '../session/bodyPhotoApi';
import {
  type BodyPhotoAnalysis,
  type BodyPhotoPurpose,
  type BodyPhotoSession,
  type BodyPhotoView,
  bodyPhotoViews,
  type PreparedBodyPhoto,
} from '../session/bodyPhotoRecords';
import {
  type BodyPhotoFlowDraft,
  createBodyPhotoFlowDraft,
  draftForCapturedBodyPhoto,
  firstMissingBodyPhotoView,
  nextLocalBodyPhotoView,
  pendingLocalBodyPhotoViews,
} from '../session/captureDraft';
import { SecureBodyPhotoDraftStore } from '../session/SecureBodyPhotoDraftStore';
import { startBodyAnalysis } from '../session/startBodyAnalysis';
import { startBodySession } from '../session/startBodySession';
import { useAnalysisPolling } from '../session/useAnalysisPolling';
import { loadWizardState } from './loadWizardState';
import { useHeldPhotos } from './useHeldPhotos';

export type SubmissionProgressState = { activeView: BodyPhotoView | null; completed: number; total: number };

type Step =
  | { name: 'loading' }
  | { name: 'error'; message: string; canReload: boolean }
  | { name: 'requirements' }
  | { name: 'starting' }
  | { name: 'capture'; view: BodyPhotoView }
  | { name: 'review' }
  /** Without progress, a failed analysis is asked for again. */
  | { name: 'submitting'; progress: SubmissionProgressState | null }
  | { name: 'submitted' };

/** A session that is under way, with what the phone keeps of it. */
type Course = { session: BodyPhotoSession; draft: BodyPhotoFlowDraft };

type WizardOptions = {
  purpose: BodyPhotoPurpose;
  sessionId: string | undefined;
  startsFresh: boolean;
  /** There is a session to come back to. */
  onSessionStarted: (() => void) | undefined;
};

const store = new SecureBodyPhotoDraftStore();

const messageOf = (error: unknown, context: AppErrorOptions['context']) =>
  resolveAppError(error, { audience: 'member', context, locale: 'fa' }).message;

const stepFor = (view: BodyPhotoView | null): Step => (view ? { name: 'capture', view } : { name: 'review' });

/** From the measurements over three photos to a submitted analysis. */
export function useBodyAnalysisWizard({ purpose, sessionId, startsFresh, onSessionStarted }: WizardOptions) {
  const userId = useMobileAuth().user?.id;
  const api = useApi(createBodyPhotoApi);
  const profiles = useApi(createProfileApi);
  const [step, setStep] = useState<Step>({ name: 'loading' });
  const [course, setCourse] = useState<Course | null>(null);
  const [sex, setSex] = useState<string | null>(null);
  const [analysis, setAnalysis] = useState<BodyPhotoAnalysis | null>(null);
  const [consents, setConsents] = useState({ processing: false, training: false });
  /** Why the last submission or retry failed. */
  const [error, setError] = useState<string | null>(null);
  const [attempt, setAttempt] = useState(0);
  const held = useHeldPhotos();

  // A page that has started its session is no fresh one any more, and goes on as it is.
  const loadFor = useEffectEvent((user: string) =>
    loadWizardState({ userId: user, purpose, sessionId, startsFresh }, api, store),
  );

  useEffect(() => {
    if (userId === undefined) return;
    let isCurrent = true;
    loadFor(userId).then(
      ({ session, draft }) => {
        if (!isCurrent) return;
        if (!session) return setStep({ name: 'requirements' });
        setCourse({ session, draft });
        setConsents({
          processing: session.operational_processing_consent?.granted ?? false,
          training: session.model_training_consent?.granted ?? false,
        });
        setStep(stepFor(draft.current_view));
      },
      (failure: unknown) => {
        if (!isCurrent) return;
        const canReload = !(failure instanceof ApiError) || isRetryableStatus(failure.status);
        setStep({ name: 'error', message: messageOf(failure, 'body_analysis'), canReload });
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [api, attempt, purpose, sessionId, userId]);

  useEffect(() => {
    if (userId === undefined) return;
    let isCurrent = true;
    profiles.getProfile().then(
      (profile) => isCurrent && setSex(profile?.sex ?? null),
      // The usual silhouette serves too.
      () => undefined,
    );
    return () => {
      isCurrent = false;
    };
  }, [profiles, userId]);

  useAnalysisPolling(api, course?.session.id ?? null, step.name === 'submitted' ? analysis : null, setAnalysis);

  const heldViews = bodyPhotoViews.filter((view) => held.photos[view]);
  const coveredViews = bodyPhotoViews.filter(
    (view) => held.photos[view] || course?.session.photos.some((photo) => photo.view === view),
  );

  async function submit({ session: known, draft }: Course) {
    let session = known;
    const keep = (next: BodyPhotoSession) => {
      session = next;
      setCourse({ session, draft });
    };
    const pending = pendingLocalBodyPhotoViews(session, heldViews);
    const showProgress = (completed: number, activeView: BodyPhotoView | null = null) =>
      setStep({ name: 'submitting', progress: { activeView, completed, total: pending.length } });

    showProgress(0);
    for (const [index, view] of pending.entries()) {
      showProgress(index, view);
      keep(await api.uploadPhoto(session.id, view, held.photos[view]!));
      showProgress(index + 1);
    }
    if (firstMissingBodyPhotoView(session) !== null) throw new Error('Three cropped body photos are required');
    keep(await api.submitSession(session.id, consents.processing, consents.training));
    setAnalysis(await startBodyAnalysis(api, session.id));
  }

  return {
    step,
    course,
    sex,
    analysis,
    consents,
    setConsents,
    error,
    heldPhotos: held.photos,
    coveredViews,

    reload() {
      setStep({ name: 'loading' });
      setAttempt(attempt + 1);
    },
    startOver: () => setStep({ name: 'requirements' }),

    async confirmMeasurements() {
      if (userId === undefined || step.name === 'starting') return;
      setStep({ name: 'starting' });
      try {
        const session = await startBodySession(api, purpose);
        const draft = createBodyPhotoFlowDraft(purpose, session.id, session);
        await store.save(userId, draft);
        setCourse({ session, draft });
        setConsents({ processing: false, training: false });
        setAnalysis(null);
        setStep(stepFor(draft.current_view));
        onSessionStarted?.();
      } catch (failure) {
        setStep({ name: 'error', message: messageOf(failure, 'body_analysis'), canReload: false });
      }
    },

    /** When it fails, the capture step keeps the photo and says why. */
    async captureConfirmed(photo: PreparedBodyPhoto) {
      if (userId === undefined || !course || step.name !== 'capture') return;
      const { view } = step;
      const next = nextLocalBodyPhotoView(course.session, heldViews, view);
      const draft = draftForCapturedBodyPhoto(course.draft, view, next);
      const session = await api.uploadPhoto(course.session.id, view, photo);
      await store.save(userId, draft);
      held.hold(view, photo);
      setCourse({ session, draft });
      setStep(stepFor(next));
    },
    retake: (view: BodyPhotoView) => setStep({ name: 'capture', view }),

    /** Keeps how the member has set the guide. */
    patchDraft(patch: Partial<Pick<BodyPhotoFlowDraft, 'ghost_scale' | 'side_profile'>>) {
      if (userId === undefined || !course) return;
      const draft = { ...course.draft, ...patch, updated_at: Date.now() };
      setCourse({ ...course, draft });
      store.save(userId, draft).catch(() => undefined);
    },

    async submitAnalysis() {
      const isReady = course && coveredViews.length === bodyPhotoViews.length && consents.processing;
      if (!isReady || step.name === 'submitting') return;
      setError(null);
      try {
        await submit(course);
        held.forget();
        setStep({ name: 'submitted' });
      } catch (failure) {
        setError(messageOf(failure, 'body_photo'));
        setStep({ name: 'review' });
      }
    },

    async retryAnalysis() {
      if (!course || step.name !== 'submitted') return;
      setStep({ name: 'submitting', progress: null });
      setError(null);
      try {
        setAnalysis(await startBodyAnalysis(api, course.session.id, true));
      } catch (failure) {
        setError(messageOf(failure, 'body_photo'));
      }
      setStep({ name: 'submitted' });
    },
  };
}
