import { type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { PageHeading } from '@/design/PageHeading';
import { Screen } from '@/design/Screen';
import { korvantaTokens } from '@/design/tokens';

/** A page of the shared frame with its title, for an area whose own screen is still to come. */
export function TitledPage({ title, children }: { title: string; children?: ReactNode }) {
  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page}>
      <PageHeading title={title} />
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[5], paddingVertical: korvantaTokens.spacing[5] },
});
