/*
 * Shows the member's body sessions and lets them start, resume, open or delete one. The list comes
 * from `useBodyTimeline` and goes through `QueryState`, which gets the waiting and offline texts
 * and renders either the empty state or the start card with the timeline. Deleting takes two
 * steps: a row stores its session id in `askedId`, and the dialog's confirmation then runs the
 * deletion on the item found under that id. A finished deletion clears the id again. All
 * navigation happens here, so the child components only report what was pressed.
 */
import { useRouter } from 'expo-router';
import { type ReactNode, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { LoadingBars } from '@/body-capture/LoadingBars';
import { useBodyTimeline } from '@/body-capture/session/bodyQueries';
import { Button, SectionHeader } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { QueryState } from '@/shell/queries/QueryState';
import { BodyAnalysisDeleteDialog } from './BodyAnalysisDeleteDialog';
import { BodyAnalysisLandingHero } from './BodyAnalysisLandingHero';
import { BodyProgressTimeline } from './BodyProgressTimeline';
import { BodyAnalysisEmptyState, BodyAnalysisStartCard } from './NewSessionCards';
import { useBodySessionDeletion } from './useBodySessionDeletion';

type BodyAnalysisHistoryScreenProps = {
  /** Hides the back button, for the first screen of a tab. */
  tabRoot?: boolean;
  /** Renders without a `Screen` of its own and without the introduction, for use inside another page. */
  embedded?: boolean;
};

/** The start page of the body analysis: a button for a new session, and the list of earlier ones. */
export function BodyAnalysisHistoryScreen({ tabRoot = false, embedded = false }: BodyAnalysisHistoryScreenProps) {
  const router = useRouter();
  const timeline = useBodyTimeline();
  // Holds the id and not the item, so the dialog follows the current list. If a refetch no longer
  // contains the session, `asked` becomes null and confirming does nothing.
  const [askedId, setAskedId] = useState<string | null>(null);
  const deletion = useBodySessionDeletion(() => setAskedId(null));
  const asked = timeline.data?.find(({ session }) => session.id === askedId) ?? null;

  // Route params are strings, hence `'1'` as the flag for a fresh session. The union allows either
  // a fresh start or an existing session, not both. `push` keeps this page underneath, so going
  // back returns to it.
  const capture = (params: { fresh: '1' } | { sessionId: string }) =>
    router.push({ pathname: '/member/body-analysis-capture', params });
  const start = () => capture({ fresh: '1' });

  // The "unavailable" heading needs an error and no data: a failed refetch over an already loaded
  // list does not show it. The dialog sits outside `QueryState`, so it stays mounted when deleting
  // the last session swaps the timeline for the empty state.
  return (
    <HistoryContainer embedded={embedded}>
      {!embedded && <BodyAnalysisLandingHero />}
      {timeline.isError && !timeline.data && <SectionHeader title="تاریخچه تحلیل بدن در دسترس نیست" />}
      <QueryState
        notRefreshedMessage="تاریخچهٔ تحلیل بدن تازه‌سازی نشده است."
        offlineMessage="برای دریافت تاریخچهٔ تحلیل بدن به اینترنت وصل شو."
        placeholder={<LoadingBars label="در حال بارگذاری تاریخچه تحلیل بدن" />}
        query={timeline}
      >
        {(items) =>
          items.length === 0 ? (
            <BodyAnalysisEmptyState onStart={start} />
          ) : (
            <View style={styles.page}>
              <BodyAnalysisStartCard onStart={start} sessionCount={items.length} />
              <BodyProgressTimeline
                items={items}
                onDelete={({ session }) => {
                  // One deletion hook serves all rows, so the result of an earlier attempt is
                  // reset before the next session is asked about. Its failure message would
                  // otherwise belong to the wrong session.
                  deletion.reset();
                  setAskedId(session.id);
                }}
                onOpen={({ session }) =>
                  router.push({
                    pathname: '/member/body-analysis-result/[sessionId]',
                    params: { sessionId: session.id },
                  })
                }
                onResume={({ session }) => capture({ sessionId: session.id })}
              />
            </View>
          )
        }
      </QueryState>
      {!tabRoot && <Button label="بازگشت" onPress={() => router.replace('/member')} variant="ghost" />}
      <BodyAnalysisDeleteDialog
        busy={deletion.isBusy}
        error={deletion.failure}
        item={asked}
        onClose={() => setAskedId(null)}
        onConfirm={() => asked && deletion.run(asked)}
      />
    </HistoryContainer>
  );
}

function HistoryContainer({ embedded, children }: { embedded: boolean; children: ReactNode }) {
  // An embedding page brings its own `Screen`, so only the gap between the sections is kept here.
  // The vertical padding is for the framed variant alone.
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
});
