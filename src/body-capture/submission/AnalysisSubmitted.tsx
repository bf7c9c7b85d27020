/*
 * Shows how a submitted analysis is doing and offers the next step: waiting, trying again after a
 * failure, viewing the analysis or leaving. `useBodyAnalysis` supplies the status and
 * `useAnalysisStart` the retry, so what is shown follows from these two hooks and the props,
 * without state of its own.
 */
import { StyleSheet } from 'react-native';
import { Button, Notice, Outcome, PageHeading, Skeleton } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { bodyFailureMessage } from '../bodyFailureMessage';
import { bodyPhotoCopy as copy } from '../bodyPhotoCopy';
import { useAnalysisStart } from '../session/bodyWrites';
import { isProcessing, useBodyAnalysis } from '../session/bodyQueries';
import { SubmissionProgress } from './SubmissionProgress';

type AnalysisSubmittedProps = {
  sessionId: string;
  onExit: () => void;
  /**
   * Without it, the button that opens the analysis is left out.
   */
  onViewAnalysis?: (sessionId: string) => void;
};

/** The member may leave this screen: the analysis continues on the service. */
export function AnalysisSubmitted({ sessionId, onExit, onViewAnalysis }: AnalysisSubmittedProps) {
  const { data: analysis } = useBodyAnalysis(sessionId);
  const { isBusy, outcome, run } = useAnalysisStart(sessionId, true);
  // Until there is an analysis, it counts as queued, so the member sees the waiting text rather
  // than a failure.
  const status = analysis?.status ?? 'queued';
  const hasFailed = status === 'failed';
  // Replaces the failure while the retry is being sent. This return has to stay below the hooks,
  // which React needs to run in the same order on each render.
  if (isBusy && hasFailed) return <SubmissionProgress onExit={onExit} progress={null} />;

  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      <PageHeading
        eyebrow={copy.eyebrow}
        supportingText={hasFailed ? copy.results.failedSafe : copy.queuedBody}
        title={hasFailed ? copy.results.analysisStatus.failed : copy.queuedTitle}
      />
      {analysis?.safe_error_message && <Notice message={analysis.safe_error_message} variant="danger" />}
      {isProcessing(status) && <Skeleton accessibilityLabel="تحلیل بدن در حال انجام است" />}
      {hasFailed && <Button label={copy.results.retry} onPress={() => run()} />}
      <Outcome attempt={outcome?.at} message={bodyFailureMessage(outcome?.error)} variant="danger" />
      {!hasFailed && onViewAnalysis && (
        <Button label={copy.results.viewAnalysis} onPress={() => onViewAnalysis(sessionId)} variant="secondary" />
      )}
      <Button label="بازگشت به خانه" onPress={onExit} variant="secondary" />
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ page: { gap: spacing[4], paddingVertical: spacing[5] } });
