/*
 * Runs the photo capture for a body analysis as one page that changes with its state. The outer
 * component loads the state to start from, a restored session or a fresh draft, and shows a
 * waiting or failure page until it has one. It then mounts the inner component, whose hook holds
 * the step, the session and the two writes that create and submit it. From these the inner
 * component picks one page per render: measurements, camera, review, progress or submitted. The
 * loader and the hook write their drafts to one shared store.
 */
import { type ReactNode, useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { Button, Outcome, PageHeading, Skeleton } from '@/design';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { useApi } from '@/session/useApi';
import { createProfileApi } from '@/shell/profile/profileApi';
import { profileKeys } from '@/shell/queries/queryKeys';
import { QueryState } from '@/shell/queries/QueryState';
import { useQuery } from '@/shell/queries/useQuery';
import { bodyFailureMessage } from '../bodyFailureMessage';
import { BodyPhotoCapture } from '../capture/BodyPhotoCapture';
import { BodyAnalysisRequirements } from '../measurements/BodyAnalysisRequirements';
import { LoadingBars } from '../LoadingBars';
import { photoUpload } from '../session/bodyWrites';
import { createBodyPhotoApi } from '../session/bodyPhotoApi';
import { type BodyPhotoPurpose } from '../session/bodyPhotoRecords';
import { createBodyPhotoFlowDraft } from '../session/captureDraft';
import { SecureBodyPhotoDraftStore } from '../session/SecureBodyPhotoDraftStore';
import { AnalysisSubmitted } from '../submission/AnalysisSubmitted';
import { CaptureReview } from '../submission/CaptureReview';
import { SubmissionProgress } from '../submission/SubmissionProgress';
import { useBodyVision } from '../vision/useBodyVision';
import { loadWizardState, type WizardState } from './loadWizardState';
import { CONSENT_IS_STORED, useBodyAnalysisWizard } from './useBodyAnalysisWizard';

type BodyAnalysisWizardProps = {
  /** Leaves the page. This deletes the photos held on the phone; those already uploaded stay in their session. */
  onExit: () => void;
  /**
   * Goes to the page shown after submission, together with the id of the submitted session.
   */
  onViewAnalysis?: (sessionId: string) => void;
  /**
   * Runs after a new session is created, and only if the member is still on the page. A resumed
   * session doesn't trigger it.
   */
  onSessionStarted?: () => void;
  /**
   * Applies to a capture that begins here. A session that is resumed keeps the purpose recorded in
   * it.
   */
  purpose?: BodyPhotoPurpose;
  /** The unfinished session to resume. */
  sessionId?: string;
  /**
   * Ignores the draft stored on the phone. It doesn't cancel `sessionId`: when both are given,
   * that session is still looked up.
   */
  startsFresh?: boolean;
};

/**
 * Created once per module, so the loader and the wizard hook work on the same instance in every
 * render.
 */
const store = new SecureBodyPhotoDraftStore();

/**
 * Waits for a start state before it mounts `Capture`, because the hook in there reads that state
 * only as its initial value. The callbacks collected in `ways` pass through unchanged.
 */
export function BodyAnalysisWizard({
  purpose = 'initial_plan',
  sessionId,
  startsFresh = false,
  ...ways
}: BodyAnalysisWizardProps) {
  const userId = useMobileAuth().user?.id;
  const api = useApi(createBodyPhotoApi);
  // Stays null until the member starts over after a failed load. It then takes the place of the
  // query's result.
  const [newStart, setNewStart] = useState<WizardState | null>(null);
  const query = useQuery({
    // `startsFresh` isn't in the key: it changes when a session starts, and the capture must not load again.
    queryKey: ['body-analysis', 'capture', userId, purpose, sessionId],
    // The `!` holds because `enabled` keeps the query from running until there is a user id.
    queryFn: () => loadWizardState({ userId: userId!, purpose, sessionId, startsFresh }, api, store),
    enabled: userId !== undefined,
    // Loads once each time the page opens. `subscribed` keeps the result while another page covers this one.
    gcTime: 0,
    staleTime: 'static',
    subscribed: true,
  });

  // A new start comes first, so it wins even if the query should deliver data later.
  const start = newStart ?? query.data;
  if (start && userId !== undefined) return <Capture {...ways} purpose={purpose} start={start} userId={userId} />;
  const state = (
    <QueryState
      offlineMessage="برای ادامهٔ تحلیل بدن به اینترنت وصل شو."
      placeholder={<LoadingBars label="در حال آماده‌سازی تحلیل بدن" />}
      query={query}
    />
  );
  // No buttons while it loads: the system's own back navigation is enough.
  if (query.fetchStatus === 'fetching') return <Page>{state}</Page>;
  // Builds the start in memory only. The null session sends the wizard to the measurements, and
  // the stored draft is replaced once the new session has been created.
  const beginAnew = () => setNewStart({ draft: createBodyPhotoFlowDraft(purpose), session: null });
  // Reached without a start state and without a running load. Starting over is offered only after
  // an error; while the query merely waits, for example without a connection, going back is the
  // one button.
  return (
    <CaptureUnavailable onExit={ways.onExit} onStartOver={query.isError ? beginAnew : undefined}>
      {state}
    </CaptureUnavailable>
  );
}

type CaptureProps = Pick<BodyAnalysisWizardProps, 'onExit' | 'onViewAnalysis' | 'onSessionStarted'> & {
  userId: string;
  start: WizardState;
  purpose: BodyPhotoPurpose;
};

/**
 * Needs a complete `start` when it mounts, since a later change of that prop has no effect on the
 * hook's state. All hooks run before the first return, so their order stays the same whichever
 * page is shown.
 */
function Capture({ onExit, onViewAnalysis, ...options }: CaptureProps) {
  const wizard = useBodyAnalysisWizard({ ...options, store });
  const { step, course, heldPhotos, beginning, submission } = wizard;
  const bodyVision = useBodyVision();
  const api = useApi(createBodyPhotoApi);
  const profiles = useApi(createProfileApi);
  // The profile only selects the silhouette, so the capture doesn't wait for it.
  const { data: profile } = useQuery({ queryKey: profileKeys.current(), queryFn: profiles.getProfile });

  if (step.name === 'requirements') {
    // Checked before the failure message, so a retry shows the skeleton rather than the previous
    // error.
    if (beginning.isBusy) {
      return (
        <Page>
          <Skeleton accessibilityLabel="در حال ساخت نشست تحلیل بدن" height={32} width="60%" />
          <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>نشست امن تحلیل بدن در حال آماده‌سازی است.</Text>
        </Page>
      );
    }
    // The message decides between the failure page and the measurements. Trying again repeats the
    // creation of the session, while starting over here only resets that write and leaves the
    // draft alone.
    const message = bodyFailureMessage(beginning.outcome?.error);
    return message ? (
      <CaptureUnavailable onExit={onExit} onStartOver={beginning.reset}>
        <Outcome
          actionLabel="تلاش دوباره"
          attempt={beginning.outcome?.at}
          message={message}
          onAction={() => beginning.run()}
          variant="danger"
        />
      </CaptureUnavailable>
    ) : (
      <BodyAnalysisRequirements onCancel={onExit} onConfirmed={() => beginning.run()} />
    );
  }
  // Later steps come with a course: a restored session sets both at once, and a new session sets
  // the course along with its first step. The check narrows the type for the code below.
  if (!course) return null;

  if (step.name === 'capture') {
    return (
      <Screen
        // Remounts for each photo, so that every step starts at the top of the page.
        key={`${step.view}-${Object.keys(heldPhotos).length}`}
        contentContainerStyle={styles.page}
        contentWidth="reading"
      >
        <BodyPhotoCapture
          bodyVision={bodyVision}
          completedViews={wizard.coveredViews}
          initialCaptureMode={course.draft.capture_mode}
          initialGhostScale={course.draft.ghost_scale}
          initialSideProfile={course.draft.side_profile}
          onCancel={onExit}
          onCaptured={wizard.captureConfirmed}
          onGhostScaleChange={(ghost_scale) => wizard.patchDraft({ ghost_scale })}
          onSideProfileChange={(side_profile) => wizard.patchDraft({ side_profile })}
          sex={profile?.sex ?? null}
          upload={photoUpload(api, course.session.id, step.view)}
          view={step.view}
        />
      </Screen>
    );
  }
  // Tested before `isBusy`, so that the finished analysis takes precedence over the progress page.
  if (step.name === 'submitted') {
    return <AnalysisSubmitted onExit={onExit} onViewAnalysis={onViewAnalysis} sessionId={course.session.id} />;
  }
  if (submission.isBusy) return <SubmissionProgress onExit={onExit} progress={wizard.progress} />;
  // Shown before the first submission and again after a failed one, with the photos still held.
  // The consent failure is recognised by identity, so the hook has to throw the exported
  // `CONSENT_IS_STORED` object itself; an equal copy would get the general message.
  return (
    <CaptureReview
      consents={wizard.consents}
      failure={{
        attempt: submission.outcome?.at,
        message:
          submission.outcome?.error === CONSENT_IS_STORED
            ? 'رضایتت به آموزش مدل با ارسال قبلی ثبت شده است. برای لغو آن، این تحلیل را از تاریخچه حذف کن.'
            : bodyFailureMessage(submission.outcome?.error),
      }}
      heldPhotos={heldPhotos}
      onConsentsChange={wizard.setConsents}
      onEdit={wizard.retake}
      onExit={onExit}
      onSubmit={wizard.submitAnalysis}
      session={course.session}
    />
  );
}

type CaptureUnavailableProps = { children: ReactNode; onStartOver?: () => void; onExit: () => void };

/**
 * Serves both a failed load and a failed session creation. The caller passes the explanation as
 * children and leaves out `onStartOver` where a new start isn't offered.
 */
function CaptureUnavailable({ children, onStartOver, onExit }: CaptureUnavailableProps) {
  return (
    <Page>
      <PageHeading eyebrow="تحلیل بدن" title="ادامه این نشست ممکن نیست" />
      {children}
      {onStartOver && <Button label="شروع دوباره" onPress={onStartOver} variant="secondary" />}
      <Button label="بازگشت" onPress={onExit} variant="secondary" />
    </Page>
  );
}

function Page({ children }: { children: ReactNode }) {
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      {children}
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ page: { gap: spacing[5], paddingVertical: spacing[5] } });
