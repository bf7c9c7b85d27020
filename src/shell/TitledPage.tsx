import { type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { PageHeading } from '@/design/components/PageHeading';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { OpenedPageHeading } from './OpenedPageHeading';

type TitledPageProps = {
  title: string;
  eyebrow?: string;
  supportingText?: string;
  /** For a tab, or any other page without a back button. */
  isRoot?: boolean;
  children?: ReactNode;
};

/** The layout of a page: a heading, usually with a back button, and the content below. */
export function TitledPage({ isRoot = false, children, ...heading }: TitledPageProps) {
  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page}>
      {isRoot ? <PageHeading {...heading} /> : <OpenedPageHeading {...heading} />}
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[5], paddingVertical: korvantaTokens.spacing[5] },
});
