/*
 * Lays out a support page inside a scrolling-page `Screen` with the reading width and the
 * direction of the given language. The language button comes first, then the heading with links to
 * the help centre and the ticket list, then the content of the page. The pages pass only a title
 * and their children, so the shared top is changed here for all of them.
 */
import { useRouter } from 'expo-router';
import { type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { supportCopy } from '@/core/support/supportCopy';
import { Button } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { Screen } from '@/design/components/Screen';
import { korvantaTokens } from '@/design/tokens';
import { OpenedPageHeading } from '@/shell/OpenedPageHeading';
import { directionOf } from '../featureLanguage';
import { LanguageButton } from '../LanguageButton';
import { type FeatureLanguage } from '../progress/progressTexts';

type SupportPageProps = {
  language: FeatureLanguage;
  /**
   * The heading, already in the right language: a fixed text, or the subject of a ticket.
   */
  title: string;
  children?: ReactNode;
};

/** The layout of all support pages: language button, heading and links at the top. */
export function SupportPage({ language, title, children }: SupportPageProps) {
  return (
    <Screen
      keyboardFocusAware
      contentContainerStyle={styles.page}
      contentWidth="reading"
      direction={directionOf(language)}
    >
      <View style={styles.language}>
        <LanguageButton />
      </View>
      <View style={styles.top}>
        <OpenedPageHeading title={title} />
        <SupportLinks language={language} />
      </View>
      {children}
    </Screen>
  );
}

/**
 * A component of its own, because it calls `useDirection`. Hooks in `SupportPage` run above
 * `Screen` in the tree, so they couldn't see a direction that `Screen` hands down to its children.
 */
function SupportLinks({ language }: { language: FeatureLanguage }) {
  const router = useRouter();
  const copy = supportCopy[language];
  return (
    <View style={[styles.ways, getRowDirectionStyle(useDirection())]}>
      <Button quiet label={copy.help} onPress={() => router.navigate('/member/support')} variant="ghost" />
      <Button quiet label={copy.tickets} onPress={() => router.navigate('/member/support-tickets')} variant="ghost" />
    </View>
  );
}

const { spacing } = korvantaTokens;

/**
 * The negative margin of `language` and the gap of `page` must be changed together, as they act on
 * the same space.
 */
const styles = StyleSheet.create({
  page: { gap: spacing[5], paddingVertical: spacing[5] },
  // Keeps the button's tall touch target from pushing the heading down.
  language: { marginVertical: -spacing[4] },
  top: { gap: spacing[3] },
  ways: { flexWrap: 'wrap', gap: spacing[2] },
});
