/*
 * Shows one session's analysis from queue to result, and lets the user start or retry it.
 * `SessionResult` waits for the session and the analysis, then hands both to `Result`, which picks
 * the notices, actions and result format from them. A result with an `experience_result` is shown
 * in tabs; otherwise the older findings and a comparison appear, as far as they exist. The
 * analysis can be null after loading, meaning that there is none yet, while undefined means that
 * it hasn't loaded.
 */
import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { bodyFailureMessage } from '@/body-capture/bodyFailureMessage';
import { bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { LoadingBars } from '@/body-capture/LoadingBars';
import { useAnalysisStart } from '@/body-capture/session/bodyWrites';
import { type BodyPhotoAnalysis, type BodyPhotoSession } from '@/body-capture/session/bodyPhotoRecords';
import { isProcessing, useBodyAnalysis, useBodySession, useBodyTimeline } from '@/body-capture/session/bodyQueries';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { Button, Notice, Outcome, PageHeading, SectionHeader } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { useSessionComparison } from '../comparison/useSessionComparison';
import { BodyProgressComparisonCard } from '../comparison/BodyProgressComparisonCard';
import { BodyAnalysisExperienceTabs } from '../experience/BodyAnalysisExperienceTabs';
import { useBodyPhotos } from '../photos/useBodyPhotos';
import { sessionDateTime } from '../sessionDate';
import { NormalizedResult } from './NormalizedResult';
import { PhotoQualityCard } from './PhotoQualityCard';
import { PhotoDetails, PrivacyDisclaimer, ResultDetailsDisclosure } from './ResultBackground';
import { failureMessage, processingMessage } from './resultTexts';
import { ReviewStatusCard } from './ReviewStatusCard';

const copy = bodyPhotoCopy.results;

/** The state and the result of one session's analysis. */
export function BodyAnalysisResultScreen({ sessionId = '' }: { sessionId?: string }) {
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      {sessionId.trim() === '' ? (
        <>
          <SectionHeader title={copy.loadError} />
          <HistoryButton />
        </>
      ) : (
        // Remounts for another session, so that no state carries over.
        <SessionResult key={sessionId} sessionId={sessionId} />
      )}
    </Screen>
  );
}

function SessionResult({ sessionId }: { sessionId: string }) {
  const session = useBodySession(sessionId);
  const analysis = useBodyAnalysis(sessionId);
  const queries = [session, analysis];
  // The analysis is compared with undefined because null is a loaded answer. A plain truthiness
  // check would keep a session without an analysis on the loading view, where it could never be
  // started.
  if (session.data && analysis.data !== undefined) {
    return (
      <>
        <QueryState {...state} query={session} />
        <Result analysis={analysis.data} session={session.data} />
      </>
    );
  }
  // A failed query goes before one that is merely loading, so the error and its retry button show
  // at once. The retry then refetches both queries if neither has data, and otherwise just the one
  // without.
  const missing = queries.find(({ isError }) => isError) ?? queries.find(({ data }) => data === undefined)!;
  return (
    <>
      {missing.isError && <SectionHeader title={copy.loadError} />}
      <QueryState<unknown>
        {...state}
        onRetry={() => queries.filter(({ data }) => data === undefined).forEach(({ refetch }) => void refetch())}
        query={missing}
      />
      <HistoryButton />
    </>
  );
}

const state = {
  notRefreshedMessage: 'نتیجهٔ تحلیل بدن تازه‌سازی نشده است.',
  offlineMessage: 'برای دریافت نتیجهٔ تحلیل بدن به اینترنت وصل شو.',
  placeholder: <LoadingBars label="در حال بارگذاری نتیجه تحلیل بدن" />,
} as const;

function HistoryButton() {
  return <Button label="تاریخچه" onPress={useWays().toHistory} variant="secondary" />;
}

/**
 * Going home or to the history replaces this screen, so the back gesture doesn't return to it. The
 * workouts are pushed on top, and going back from there leads here again.
 */
function useWays() {
  const router = useRouter();
  return {
    toHistory: () => router.replace('/member/body-analysis-history'),
    toHome: () => router.replace('/member'),
    toWorkouts: () => router.push('/member/workouts'),
  };
}

/**
 * Rendered only once the session has loaded; `analysis` is null when the session has none yet.
 */
function Result({ session, analysis }: { session: BodyPhotoSession; analysis: BodyPhotoAnalysis | null }) {
  const { toHistory, toHome, toWorkouts } = useWays();
  const { data: progressItems } = useBodyTimeline();
  const photoUris = useBodyPhotos(session.id, session.photos);
  // The empty object lets a null analysis be taken apart too, leaving all three values undefined.
  const { experience_result: experience, normalized_result: findings, photo_validation } = analysis ?? {};
  // The comparison card appears only when there is no `experience_result`, so the second argument
  // tells the hook whether that is the case.
  const { data: comparison } = useSessionComparison(session.id, !experience);
  const hasFailed = analysis?.status === 'failed';
  // The flag chooses between the two writes: a failed analysis is retried, while an absent one is
  // started.
  const start = useAnalysisStart(session.id, hasFailed);

  // If the session is queued but has no analysis, the app has to start one.
  const isOwed = analysis === null && session.state === 'queued';
  // An effect event reads the current `start` without being a dependency. With `start` as a
  // dependency, the effect could run again, and send another request, whenever that object
  // changed.
  const startOwed = useEffectEvent(() => start.run(undefined, { quietly: true }));
  // Runs when `isOwed` becomes true, not on each render while it stays true. If the automatic
  // start fails, the button below remains available, because the analysis is still null.
  useEffect(() => {
    if (isOwed) startOwed();
  }, [isOwed]);

  // Built once, as it has two possible places: inside the tabs, or below the older findings.
  const review = analysis && <ReviewStatusCard analysis={analysis} />;
  // Only the analysis is polled, so the session's state may be out of date.
  const status = analysis?.status ?? session.state;
  const date = fillPlaceholder(copy.sessionDate, 'date', sessionDateTime(session.created_at));

  // The parts follow from the analysis. Null gives the notice that nothing has started and the
  // button; a failed one gives its reason, any photo problems and the same button; one in progress
  // gives only its message, so it can't be started twice from here. The result details depend on a
  // version that is neither null nor undefined, so a version of 0 would still show them.
  return (
    <>
      <PageHeading
        action={<Button label="تاریخچه" onPress={toHistory} variant="ghost" />}
        eyebrow={bodyPhotoCopy.eyebrow}
        supportingText={`${date} · وضعیت: ${bodyPhotoCopy.status[status] ?? '—'}`}
        title={copy.title}
      />
      {!analysis && <Notice message={copy.notStarted} />}
      {analysis && isProcessing(analysis.status) && <Notice message={processingMessage(analysis)} />}
      {hasFailed && <Notice message={failureMessage(analysis)} variant="danger" />}
      {hasFailed && photo_validation && <PhotoQualityCard validation={photo_validation} />}
      {(!analysis || hasFailed) && <Button label={copy.retry} loading={start.isBusy} onPress={() => start.run()} />}
      <Outcome attempt={start.outcome?.at} message={bodyFailureMessage(start.outcome?.error)} variant="danger" />

      {experience ? (
        <BodyAnalysisExperienceTabs
          experience={experience}
          progressItems={progressItems}
          progressSessionId={analysis!.session_id}
          review={review}
        />
      ) : (
        <>
          {findings && <NormalizedResult result={findings} />}
          {findings && review}
          {comparison && <BodyProgressComparisonCard comparison={comparison} />}
        </>
      )}

      <View style={styles.background}>
        {(experience || findings) && <PrivacyDisclaimer />}
        {session.photos.length > 0 && <PhotoDetails photos={session.photos} uris={photoUris} />}
        {analysis && (analysis.result_version ?? null) !== null && <ResultDetailsDisclosure analysis={analysis} />}
      </View>
      <View style={styles.ways}>
        {findings && <Button label="مشاهده برنامه تمرینی" onPress={toWorkouts} />}
        <View style={[RTL_ROW, styles.waysBack]}>
          <Button label="تاریخچه" onPress={toHistory} style={styles.wayBack} variant="secondary" />
          <Button label="بازگشت" onPress={toHome} style={styles.wayBack} variant="ghost" />
        </View>
      </View>
    </>
  );
}

const { spacing } = korvantaTokens;

/**
 * `SessionResult` and `Result` return fragments, which add no view of their own, so the gap of
 * `page` also separates their parts. The two buttons at the bottom grow to fill their row, and
 * wrap when they don't fit side by side.
 */
const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  background: { gap: spacing[3] },
  ways: { gap: spacing[3] },
  waysBack: { flexWrap: 'wrap', gap: spacing[3] },
  wayBack: { flexGrow: 1 },
});
