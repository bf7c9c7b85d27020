import { useMutation } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { type ReactNode, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { type BodyProgressTimelineItem } from '@/body-capture/session/bodyPhotoRecords';
import { Button, Notice, SectionHeader, Skeleton } from '@/design';
import { handOverFocus } from '@/design/accessibility/handOverFocus';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { useMobileAuth } from '@/session/MobileAuthProvider';
import { mobileRequestErrorMessage } from '@/shell/connectivity/viewState';
import { createPrivateBodyPhotoClient } from '../photos/privateBodyPhotos';
import { BodyAnalysisDeleteDialog } from './BodyAnalysisDeleteDialog';
import { BodyAnalysisLandingHero } from './BodyAnalysisLandingHero';
import { BodyProgressTimeline } from './BodyProgressTimeline';
import { BodyAnalysisEmptyState, BodyAnalysisStartCard } from './NewSessionCards';
import { useBodyHistory } from './useBodyHistory';

type BodyAnalysisHistoryScreenProps = {
  /** One doesn't go back from a tab. */
  tabRoot?: boolean;
  /** Inside another page's frame, without the introduction. */
  embedded?: boolean;
};

/** The member's home of the body analysis: a new session, and those before it. */
export function BodyAnalysisHistoryScreen({ tabRoot = false, embedded = false }: BodyAnalysisHistoryScreenProps) {
  const router = useRouter();
  const { download, user } = useMobileAuth();
  const userId = user?.id;
  const photoClient = useMemo(() => createPrivateBodyPhotoClient(download, userId), [download, userId]);
  const { items, failure, reload, remove } = useBodyHistory(photoClient);
  const deletion = useMutation({ mutationFn: remove });
  const [asked, setAsked] = useState<BodyProgressTimelineItem | null>(null);
  const content = useRef<View>(null);

  const capture = (params: { fresh: '1' } | { sessionId: string }) =>
    router.push({ pathname: '/member/body-analysis-capture', params });
  const start = () => capture({ fresh: '1' });

  function tryAgain() {
    // The button goes away with its notice.
    handOverFocus(content);
    reload();
  }

  return (
    <HistoryContainer embedded={embedded}>
      {!embedded && <BodyAnalysisLandingHero />}
      <View ref={content} style={styles.page}>
        {!items && !failure && (
          <View style={styles.loading}>
            <Skeleton accessibilityLabel={LOADING} height={28} width="66%" />
            <Skeleton accessibilityLabel={LOADING} height={320} radius={korvantaTokens.radii.card} />
          </View>
        )}
        {failure && (
          <View style={styles.loading}>
            <SectionHeader title="تاریخچه تحلیل بدن در دسترس نیست" />
            <Notice
              actionLabel="تلاش دوباره"
              message={mobileRequestErrorMessage(failure.error, 'دریافت نشست‌های تحلیل انجام نشد.', messageOptions)}
              onAction={tryAgain}
              variant="danger"
            />
          </View>
        )}
        {items?.length === 0 && <BodyAnalysisEmptyState onStart={start} />}
        {items && items.length > 0 && (
          <>
            <BodyAnalysisStartCard onStart={start} sessionCount={items.length} />
            <BodyProgressTimeline
              items={items}
              onDelete={(item) => {
                deletion.reset();
                setAsked(item);
              }}
              onOpen={({ session }) =>
                router.push({ pathname: '/member/body-analysis-result/[sessionId]', params: { sessionId: session.id } })
              }
              onResume={({ session }) => capture({ sessionId: session.id })}
              photoClient={photoClient}
            />
          </>
        )}
      </View>
      {!tabRoot && <Button label="بازگشت" onPress={() => router.replace('/member')} variant="ghost" />}
      <BodyAnalysisDeleteDialog
        busy={deletion.isPending}
        error={deletion.isError ? mobileRequestErrorMessage(deletion.error, DELETION_FAILED, messageOptions) : null}
        item={asked}
        onClose={() => setAsked(null)}
        onConfirm={() => asked && deletion.mutate(asked.session.id, { onSuccess: () => setAsked(null) })}
      />
    </HistoryContainer>
  );
}

const LOADING = 'در حال بارگذاری تاریخچه تحلیل بدن';
const DELETION_FAILED = 'جلسه حذف نشد. دوباره تلاش کن.';
const messageOptions = { audience: 'member', context: 'body_analysis' } as const;

function HistoryContainer({ embedded, children }: { embedded: boolean; children: ReactNode }) {
  if (embedded) return <View style={styles.page}>{children}</View>;
  return (
    <Screen contentContainerStyle={[styles.page, styles.framedPage]} contentWidth="reading">
      {children}
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5] },
  framedPage: { paddingVertical: spacing[5] },
  loading: { gap: spacing[3] },
});
