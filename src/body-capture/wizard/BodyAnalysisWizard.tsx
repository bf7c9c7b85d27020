import { StyleSheet, Text } from 'react-native';
import { Button, Notice, PageHeading, Skeleton } from '@/design';
import { RTL_CENTER_TEXT } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { BodyPhotoCapture } from '../capture/BodyPhotoCapture';
import { BodyAnalysisRequirements } from '../measurements/BodyAnalysisRequirements';
import { type BodyPhotoPurpose } from '../session/bodyPhotoRecords';
import { AnalysisSubmitted } from '../submission/AnalysisSubmitted';
import { CaptureReview } from '../submission/CaptureReview';
import { SubmissionProgress } from '../submission/SubmissionProgress';
import { useBodyVision } from '../vision/useBodyVision';
import { useBodyAnalysisWizard } from './useBodyAnalysisWizard';

type BodyAnalysisWizardProps = {
  /** Leaves the capture for good: what it holds on the phone goes with it. */
  onExit: () => void;
  onViewAnalysis?: (sessionId: string) => void;
  onSessionStarted?: () => void;
  purpose?: BodyPhotoPurpose;
  /** The unfinished session to go on with. */
  sessionId?: string;
  startsFresh?: boolean;
};

export function BodyAnalysisWizard({
  onExit,
  onViewAnalysis,
  onSessionStarted,
  purpose = 'initial_plan',
  sessionId,
  startsFresh = false,
}: BodyAnalysisWizardProps) {
  const wizard = useBodyAnalysisWizard({ purpose, sessionId, startsFresh, onSessionStarted });
  const bodyVision = useBodyVision();
  const { step, course, coveredViews, heldPhotos, error, analysis } = wizard;

  switch (step.name) {
    case 'loading':
      return <Waiting label="در حال آماده‌سازی تحلیل بدن" />;
    case 'error':
      return (
        <Screen contentContainerStyle={styles.page} contentWidth="reading">
          <PageHeading eyebrow="تحلیل بدن" title="ادامه این نشست ممکن نیست" />
          <Notice message={step.message} variant="danger" />
          {step.canReload && <Button label="تلاش دوباره" onPress={wizard.reload} />}
          <Button label="شروع دوباره" onPress={wizard.startOver} variant={step.canReload ? 'secondary' : 'primary'} />
          <Button label="بازگشت" onPress={onExit} variant="secondary" />
        </Screen>
      );
    case 'requirements':
      return <BodyAnalysisRequirements onCancel={onExit} onConfirmed={wizard.confirmMeasurements} />;
    case 'starting':
      return <Waiting label="در حال ساخت نشست تحلیل بدن" text="نشست امن تحلیل بدن در حال آماده‌سازی است." />;
    case 'capture':
      return course ? (
        <Screen
          // Every photo begins with a step of its own, at the top.
          key={`${step.view}-${Object.keys(heldPhotos).length}`}
          contentContainerStyle={styles.page}
          contentWidth="reading"
        >
          <BodyPhotoCapture
            bodyVision={bodyVision}
            completedViews={coveredViews}
            initialCaptureMode={course.draft.capture_mode}
            initialGhostScale={course.draft.ghost_scale}
            initialSideProfile={course.draft.side_profile}
            onCancel={onExit}
            onCaptured={wizard.captureConfirmed}
            onGhostScaleChange={(ghost_scale) => wizard.patchDraft({ ghost_scale })}
            onSideProfileChange={(side_profile) => wizard.patchDraft({ side_profile })}
            sex={wizard.sex}
            view={step.view}
          />
        </Screen>
      ) : null;
    case 'review':
      return (
        <CaptureReview
          consents={wizard.consents}
          error={error}
          heldPhotos={heldPhotos}
          onConsentsChange={wizard.setConsents}
          onEdit={wizard.retake}
          onExit={onExit}
          onSubmit={wizard.submitAnalysis}
          session={course?.session ?? null}
        />
      );
    case 'submitting':
      return <SubmissionProgress error={error} onExit={onExit} progress={step.progress} />;
    case 'submitted':
      return (
        <AnalysisSubmitted
          analysis={analysis}
          error={error}
          onExit={onExit}
          onRetry={wizard.retryAnalysis}
          onViewAnalysis={onViewAnalysis}
          sessionId={course?.session.id ?? null}
        />
      );
  }
}

function Waiting({ label, text }: { label: string; text?: string }) {
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" scroll={false}>
      <Skeleton accessibilityLabel={label} height={32} width="60%" />
      {text ? (
        <Text style={[textStyles.mutedText, RTL_CENTER_TEXT]}>{text}</Text>
      ) : (
        <Skeleton accessibilityLabel={label} height={320} radius={korvantaTokens.radii.card} />
      )}
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ page: { gap: spacing[5], paddingVertical: spacing[5] } });
