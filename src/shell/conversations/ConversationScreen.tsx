/*
 * Shows one conversation as a page of its own, with the panel already open. The route params are
 * checked first, and if either is unusable an empty state takes the panel's place. The page itself
 * doesn't scroll, so the panel has to fit the height it gets.
 */
import { StyleSheet } from 'react-native';
import { EmptyState } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { OpenedPageHeading } from '../OpenedPageHeading';
import { ConversationPanel } from './ConversationPanel';
import { conversationLanguage } from './conversationLanguage';

type RouteParam = string | string[] | undefined;

/** Takes the raw route params, which may be invalid. */
export function ConversationScreen({ kind, reviewId }: { kind: RouteParam; reviewId: RouteParam }) {
  // Also narrows the type of `kind` for the panel below. An array, as a repeated param gives,
  // fails this check and the string check on `reviewId`.
  const isKnownKind = kind === 'workout' || kind === 'nutrition';
  const { copy, direction } = conversationLanguage();
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading" direction={direction} scroll={false}>
      <OpenedPageHeading title={copy.pageTitle} />
      {isKnownKind && typeof reviewId === 'string' && reviewId !== '' ? (
        <ConversationPanel initiallyOpen kind={kind} reviewId={reviewId} />
      ) : (
        <EmptyState title="گفت‌وگو پیدا نشد." />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[4], paddingVertical: korvantaTokens.spacing[5] },
});
