import { StyleSheet } from 'react-native';
import { EmptyState } from '@/design';
import { Screen } from '@/design/Screen';
import { korvantaTokens } from '@/design/tokens';
import { ConversationPanel } from './ConversationPanel';

type RouteParam = string | string[] | undefined;

/** Takes what the address says, which may be anything. */
export function ConversationScreen({ kind, reviewId }: { kind: RouteParam; reviewId: RouteParam }) {
  const isKnownKind = kind === 'workout' || kind === 'nutrition';
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" scroll={false}>
      {isKnownKind && typeof reviewId === 'string' && reviewId !== '' ? (
        <ConversationPanel initiallyOpen kind={kind} reviewId={reviewId} />
      ) : (
        <EmptyState title="گفت‌وگو پیدا نشد." />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { paddingVertical: korvantaTokens.spacing[4] },
});
