import { useRouter } from 'expo-router';
import { useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { bodyPhotoCopy } from '@/body-capture/bodyPhotoCopy';
import { type BodyPhotoItem, type BodyPhotoSession } from '@/body-capture/session/bodyPhotoRecords';
import { isProcessing } from '@/body-capture/session/useAnalysisPolling';
import { fillPlaceholder } from '@/core/translations/fillPlaceholder';
import { Button, Notice, PageHeading, SectionHeader, Skeleton } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { BodyProgressComparisonCard } from '../comparison/BodyProgressComparisonCard';
import { BodyAnalysisExperienceTabs } from '../experience/BodyAnalysisExperienceTabs';
import {
  bodyPhotoScope,
  type BodyPhotoUris,
  createPrivateBodyPhotoClient,
  loadPrivateBodyPhotoUris,
} from '../photos/privateBodyPhotos';
import { sessionDateTime } from '../sessionDate';
import { NormalizedResult } from './NormalizedResult';
import { PhotoQualityCard } from './PhotoQualityCard';
import { PhotoDetails, PrivacyDisclaimer, ResultDetailsDisclosure } from './ResultBackground';
import { failureMessage, processingMessage } from './resultTexts';
import { ReviewStatusCard } from './ReviewStatusCard';
import { useBodyAnalysisResult } from './useBodyAnalysisResult';

const copy = bodyPhotoCopy.results;
const LOADING = 'در حال بارگذاری نتیجه تحلیل بدن';

/** What came of one session's photos. */
export function BodyAnalysisResultScreen({ sessionId = '' }: { sessionId?: string }) {
  // A page for another session begins anew.
  return sessionId.trim() === '' ? (
    <FailedResult message={copy.loadError} />
  ) : (
    <SessionResult key={sessionId} sessionId={sessionId} />
  );
}

function SessionResult({ sessionId }: { sessionId: string }) {
  const result = useBodyAnalysisResult(sessionId);
  const { load, reload } = result;
  if (load.step === 'failed') return <FailedResult message={load.message} onRetry={reload} />;
  if (load.step === 'loaded') return <LoadedResult {...load} {...result} />;
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" scroll={false}>
      <Skeleton accessibilityLabel={LOADING} height={32} width="70%" />
      <Skeleton accessibilityLabel={LOADING} height={420} radius={korvantaTokens.radii.card} />
    </Screen>
  );
}

function useWays() {
  const router = useRouter();
  return {
    toHistory: () => router.replace('/member/body-analysis-history'),
    toHome: () => router.replace('/member'),
    toWorkouts: () => router.push('/member/workouts'),
  };
}

function FailedResult({ message, onRetry }: { message: string; onRetry?: () => void }) {
  const { toHistory } = useWays();
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" scroll={false}>
      <SectionHeader title={copy.loadError} />
      <Notice message={message} variant="danger" />
      <Button disabled={!onRetry} label="تلاش دوباره" onPress={onRetry} />
      <Button label="تاریخچه" onPress={toHistory} variant="secondary" />
    </Screen>
  );
}

type Result = ReturnType<typeof useBodyAnalysisResult>;
type LoadedResultProps = Extract<Result['load'], { step: 'loaded' }> &
  Pick<Result, 'analysis' | 'isStarting' | 'message' | 'start'>;

function LoadedResult(result: LoadedResultProps) {
  const { session, comparison, progressItems, analysis, isStarting, message, start } = result;
  const { toHistory, toHome, toWorkouts } = useWays();
  const photoUris = useSessionPhotos(session);
  const { experience_result: experience, normalized_result: findings, photo_validation } = analysis ?? {};
  const hasFailed = analysis?.status === 'failed';
  const review = analysis && <ReviewStatusCard analysis={analysis} />;
  // The session stands as it was loaded, the analysis has gone on since.
  const state = analysis?.status ?? session.state;
  const date = fillPlaceholder(copy.sessionDate, 'date', sessionDateTime(session.created_at));

  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      <PageHeading
        action={<Button label="تاریخچه" onPress={toHistory} variant="ghost" />}
        eyebrow={bodyPhotoCopy.eyebrow}
        supportingText={`${date} · وضعیت: ${bodyPhotoCopy.status[state]}`}
        title={copy.title}
      />
      {!analysis && <Notice message={copy.notStarted} />}
      {analysis && isProcessing(analysis.status) && <Notice message={processingMessage(analysis)} />}
      {hasFailed && <Notice message={failureMessage(analysis)} variant="danger" />}
      {message && <Notice message={message} variant="danger" />}
      {hasFailed && photo_validation && <PhotoQualityCard validation={photo_validation} />}
      {(!analysis || hasFailed) && <Button label={copy.retry} loading={isStarting} onPress={start} />}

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
    </Screen>
  );
}

function useSessionPhotos({ id, photos }: BodyPhotoSession): BodyPhotoUris {
  const { download, user } = useMobileAuth();
  const userId = user?.id;
  const client = useMemo(() => createPrivateBodyPhotoClient(download, userId), [download, userId]);
  const [loaded, setLoaded] = useState<{ photos: BodyPhotoItem[]; uris: BodyPhotoUris } | null>(null);

  useEffect(() => {
    if (!client) return;
    let isCurrent = true;
    void loadPrivateBodyPhotoUris(photos, client, bodyPhotoScope(id)).then((uris) => {
      if (isCurrent) setLoaded({ photos, uris });
    });
    return () => {
      isCurrent = false;
    };
  }, [client, id, photos]);

  return loaded?.photos === photos && client ? loaded.uris : {};
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  background: { gap: spacing[3] },
  ways: { gap: spacing[3] },
  waysBack: { flexWrap: 'wrap', gap: spacing[3] },
  wayBack: { flexGrow: 1 },
});
