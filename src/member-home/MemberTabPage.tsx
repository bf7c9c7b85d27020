import { type ComponentProps, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { PageHeading } from '@/design';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { NotificationsLink } from '@/shell/notifications/NotificationsLink';

type MemberTabPageProps = Pick<ComponentProps<typeof PageHeading>, 'title' | 'supportingText' | 'action'> & {
  children: ReactNode;
};

/** A tab from which the notifications can be reached. */
export function MemberTabPage({ children, ...heading }: MemberTabPageProps) {
  return (
    <Screen contentContainerStyle={styles.page} contentWidth="reading">
      <View style={styles.link}>
        <NotificationsLink />
      </View>
      <PageHeading {...heading} />
      {children}
    </Screen>
  );
}

const { spacing } = korvantaTokens;

const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  // As high as a finger needs, it would push the heading down.
  link: { marginVertical: -spacing[4] },
});
