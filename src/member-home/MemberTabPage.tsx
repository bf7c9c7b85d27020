/*
 * Puts the notifications link, a heading and the tab's own content into one `Screen`, in that
 * order.
 */
import { type ComponentProps, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { PageHeading } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';

/**
 * Picked from the props of `PageHeading`, so their types follow that component. What remains after
 * `children` is taken out goes to the heading unchanged.
 */
type MemberTabPageProps = Pick<ComponentProps<typeof PageHeading>, 'title' | 'supportingText' | 'action'> & {
  children: ReactNode;
};

/** Layout of a tab, with the link to the notifications at the top. */
export function MemberTabPage({ children, ...heading }: MemberTabPageProps) {
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      <NotificationsLink />
      <PageHeading {...heading} />
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[5], paddingVertical: korvantaTokens.spacing[5] },
});
