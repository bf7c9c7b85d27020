import { type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { type Direction } from '@/design/text/direction';
import { PageHeading } from '@/design/components/PageHeading';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { OpenedPageHeading } from './OpenedPageHeading';

type TitledPageProps = {
  title: string;
  eyebrow?: string;
  supportingText?: string;
  direction?: Direction;
  /** For a tab and any other page that one doesn't go back from. */
  isRoot?: boolean;
  /** For a page with steps of its own; left out, the way back leaves the page. */
  onBack?: () => void;
  children?: ReactNode;
};

/** The frame of a page: its heading, the way back, and the content below. */
export function TitledPage({ direction, isRoot = false, onBack, children, ...heading }: TitledPageProps) {
  return (
    <Screen contentWidth="reading" contentContainerStyle={styles.page} direction={direction}>
      {isRoot ? <PageHeading {...heading} /> : <OpenedPageHeading {...heading} onBack={onBack} />}
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { gap: korvantaTokens.spacing[5], paddingVertical: korvantaTokens.spacing[5] },
});
