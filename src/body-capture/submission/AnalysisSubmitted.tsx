import { StyleSheet } from 'react-native';
import { Button, Notice, PageHeading, Skeleton } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { bodyPhotoCopy as copy } from '../bodyPhotoCopy';
import { type BodyPhotoAnalysis } from '../session/bodyPhotoRecords';
import { isProcessing } from '../session/useAnalysisPolling';

type AnalysisSubmittedProps = {
  analysis: BodyPhotoAnalysis | null;
  error: string | null;
  sessionId: string | null;
  onExit: () => void;
  onRetry: () => void;
  onViewAnalysis?: (sessionId: string) => void;
};

/** The member may leave: the analysis goes on without them. */
export function AnalysisSubmitted({
  analysis,
  error,
  sessionId,
  onExit,
  onRetry,
  onViewAnalysis,
}: AnalysisSubmittedProps) {
  const status = analysis?.status ?? 'queued';
  const hasFailed = status === 'failed';
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" scroll={false}>
      <PageHeading
        eyebrow={copy.eyebrow}
        supportingText={hasFailed ? copy.results.failedSafe : copy.queuedBody}
        title={hasFailed ? copy.results.analysisStatus.failed : copy.queuedTitle}
      />
      {analysis?.safe_error_message && <Notice message={analysis.safe_error_message} variant="danger" />}
      {error && <Notice message={error} variant="danger" />}
      {isProcessing(status) && <Skeleton accessibilityLabel="تحلیل بدن در حال انجام است" />}
      {hasFailed && <Button label={copy.results.retry} onPress={onRetry} />}
      {!hasFailed && sessionId !== null && onViewAnalysis && (
        <Button label={copy.results.viewAnalysis} onPress={() => onViewAnalysis(sessionId)} variant="secondary" />
      )}
      <Button label="بازگشت به خانه" onPress={onExit} variant="secondary" />
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ page: { gap: spacing[4], paddingVertical: spacing[5] } });
