/*
 * Shows the member's recovery check-ins: the latest ratings as figures, their course as a chart,
 * and the whole list below. All three parts read the same array, which has to run from oldest to
 * newest. Without a check-in, a short message takes the place of everything else.
 */
import { StyleSheet, View } from 'react-native';
import { Card } from '@/design';
import { getRowDirectionStyle } from '@/design/text/direction';
import { useDirection } from '@/design/text/pageDirection';
import { korvantaTokens } from '@/design/tokens';
import { CardHeading, PageText } from '../PageText';
import { detailStyles } from './detailStyles';
import { difficultyLabels, progressCopy, progressPresentationCopy, recoveryLabels } from './progressCopy';
import { recoverySeries } from './progressPresentation';
import { type ProgressOverviewRecord } from './progressRecords';
import { type FeatureLanguage, progressDate } from './progressTexts';
import { Statistics } from './Statistics';
import { TrendChart } from './TrendChart';

export function RecoveryDetails({ data, language }: { data: ProgressOverviewRecord; language: FeatureLanguage }) {
  const { recovery, context } = data;
  const copy = progressCopy[language];
  const terms = progressPresentationCopy[language];
  const ratings = recoveryLabels[language];
  const difficulties = difficultyLabels[language];
  const row = getRowDirectionStyle(useDirection());
  // Undefined for an empty list, which the next check turns into the message.
  const latest = recovery.at(-1);
  if (!latest) {
    return (
      <Card style={detailStyles.card}>
        <CardHeading>{copy.recovery}</CardHeading>
        <PageText as="mutedText">{terms.noRecovery}</PageText>
      </Card>
    );
  }
  // A chart needs at least two check-ins, as one point shows no course. Its values 1, 2 and 3
  // stand for poor, average and good, so a point at 2 reads as average instead of a number. The
  // list is copied before it is reversed, because `reverse` works in place and would turn round
  // the loaded record that the figures and chart also read. Each row is one stop for a screen
  // reader.
  return (
    <Card style={detailStyles.card}>
      <CardHeading>{copy.recovery}</CardHeading>
      <Statistics
        items={[
          { label: copy.recovery, value: ratings[latest.recovery] },
          { label: terms.difficulty, value: difficulties[latest.difficulty] },
        ]}
      />
      {recovery.length > 1 && (
        <TrendChart
          labels={[copy.recovery]}
          language={language}
          series={recoverySeries(data)}
          timeZone={context.timezone}
          unit=""
          valueLabels={{ 1: ratings.poor, 2: ratings.average, 3: ratings.good }}
        />
      )}
      <View>
        {[...recovery].reverse().map(({ recorded_at, recovery: rating, difficulty }) => (
          <View key={recorded_at} accessible style={[styles.checkIn, row]}>
            {[progressDate(recorded_at, language, context.timezone), ratings[rating], difficulties[difficulty]].map(
              (text, column) => (
                <PageText key={column} as="mutedText" style={styles.cell}>
                  {text}
                </PageText>
              ),
            )}
          </View>
        ))}
      </View>
    </Card>
  );
}

const { colors, spacing } = korvantaTokens;

/**
 * A zero basis with equal growth makes the three columns equally wide in each row, so they line up
 * down the list whatever their texts.
 */
const styles = StyleSheet.create({
  checkIn: { borderBottomColor: colors.line, borderBottomWidth: 1, gap: spacing[2], paddingVertical: spacing[3] },
  cell: { flexBasis: 0, flexGrow: 1, flexShrink: 1 },
});
