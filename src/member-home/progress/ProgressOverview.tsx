/*
 * Draws the overview tab as a column of cards built from the progress record. Each card sums up
 * one area in text beside a small chart, and pressing it passes that card's tab to the caller. The
 * selection isn't kept here: whoever renders the cards holds the open tab and decides what follows
 * from the call. Texts and layout follow the language and the page's direction, which arrive
 * separately, one as a prop and the other from the surroundings.
 */
import { StyleSheet, Text, View } from 'react-native';
import { Card } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { useWordRoom } from '@/design/text/wordRoom';
import { PageText } from '../PageText';
import { MiniTrend } from './MiniTrend';
import { overviewCards, type ProgressCard, type ProgressTabId } from './progressPresentation';
import { type ProgressOverviewRecord } from './progressRecords';
import { type FeatureLanguage } from './progressTexts';

type ProgressOverviewProps = {
  data: ProgressOverviewRecord;
  language: FeatureLanguage;
  onSelect: (tab: ProgressTabId) => void;
};

/** The cards that open the other tabs, each with a value and a small chart. */
export const ProgressOverview = ({ data, language, onSelect }: ProgressOverviewProps) => (
  <View style={styles.cards}>
    {overviewCards(data, language).map((card) => (
      <AreaCard key={card.tab} card={card} language={language} onSelect={onSelect} />
    ))}
  </View>
);

/**
 * A card gets its own slice instead of the whole record.
 */
type AreaCardProps = Omit<ProgressOverviewProps, 'data'> & { card: ProgressCard };

function AreaCard({ card, language, onSelect }: AreaCardProps) {
  const { tab, title, value, support, extra } = card;
  const row = getRowDirectionStyle(useDirection());
  // Measured for the value alone, at the size in which it is drawn. The support texts below it can
  // wrap freely.
  const room = useWordRoom({ texts: [value], fontSize: textStyles.figure.fontSize, inset: 0 });
  // Empty parts are dropped before joining, so a card without an extra line isn't announced with a
  // trailing separator.
  return (
    <Card accessibilityLabel={[title, value, support, extra].filter(Boolean).join(' · ')} onPress={() => onSelect(tab)}>
      <View style={[styles.heading, row]}>
        <PageText as="mutedText" style={styles.texts}>
          {title}
        </PageText>
        <Text style={[textStyles.name, styles.arrow]}>{language === 'fa' ? '‹' : '›'}</Text>
      </View>
      <View style={[styles.content, row]}>
        <View style={[room, styles.texts]}>
          <PageText as="figure">{value}</PageText>
          <PageText as="mutedText">{support}</PageText>
          {extra && <PageText as="mutedText">{extra}</PageText>}
        </View>
        <MiniTrend card={card} />
      </View>
    </Card>
  );
}

const { spacing } = korvantaTokens;

/**
 * The texts ask for a width of 150 and grow from there. If the chart doesn't fit beside them, it
 * wraps below.
 */
const styles = StyleSheet.create({
  cards: { gap: spacing[3] },
  heading: { gap: spacing[3] },
  // Right-to-left text would mirror the arrow.
  arrow: { direction: 'ltr', writingDirection: 'ltr' },
  content: { alignItems: 'flex-start', columnGap: spacing[3], flexWrap: 'wrap' },
  texts: { flexBasis: 150, flexGrow: 1, flexShrink: 1 },
});
