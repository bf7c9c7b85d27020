/*
 * Lays out a desk's page, with the notices above the content and the privacy links below it, and
 * supplies the back action that fits the desk's state.
 */
import { useRouter } from 'expo-router';
import { type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { useSinglePress } from '@/design/useSinglePress';
import { AccountPrivacyLinks } from '@/shell/member/AccountPrivacyLinks';
import { DeskNotices } from './DeskOutcome';
import { type DeskNotice } from './useDesk';

/** The layout of every specialist's desk. */
export const DeskPage = ({ notice, children }: { notice: DeskNotice | null; children: ReactNode }) => (
  <Screen keyboardFocusAware contentContainerStyle={styles.page} contentWidth="reading">
    <DeskNotices notice={notice}>{children}</DeskNotices>
    <AccountPrivacyLinks />
  </Screen>
);

/** Goes back from an open case to its queue, and from the queue to the previous page. */
export function useDeskBack({ id, close }: { id: string | null; close: () => void }, leaveFirstPage?: () => void) {
  const router = useRouter();
  const goHome = () => router.replace('/member');
  // Without history, `leaveFirstPage` decides where to go. Its fallback replaces the route instead
  // of pushing one, so that going back from `/member` doesn't lead to the desk again.
  const leave = useSinglePress(id, () => (router.canGoBack() ? router.back() : (leaveFirstPage ?? goHome)()));
  // `leave` is prepared even while a case is open, because a hook can't be called conditionally.
  return id === null ? leave : close;
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({ page: { gap: spacing[4], paddingVertical: spacing[5] } });
