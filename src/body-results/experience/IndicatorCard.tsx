/*
 * Draws one body indicator as a row: an icon with its texts, and a ring with the score. A single
 * tone colours the border, the icon and the ring.
 */
import { StyleSheet, Text, View } from 'react-native';
import { AppIcon, Card, MetricRing } from '@/design';
import { RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { type BodyIndicatorSummaryItem } from '../bodyResultCopy';

/** Hexadecimal alpha values, appended to `tone`: one for the card's border, one for the icon's background. */
const EDGE = '42';
const GROUND = '1A';

export function IndicatorCard({ indicator }: { indicator: BodyIndicatorSummaryItem }) {
  // A null score gives an empty ring with a dash, which sets it apart from a real 0 with '0٪'. A
  // score of 72.6 fills 0.726 of the ring and reads '73٪'.
  const { title, caption, subtitle, icon, score } = indicator;
  // Must be a six-digit hex colour for the suffixes to work: '#336699' would become '#33669942',
  // an opacity of 66 / 255 or about 26%.
  const tone = korvantaTokens.colors[indicator.tone];
  return (
    <Card style={[RTL_ROW, styles.card, { borderColor: tone + EDGE }]}>
      <View style={[RTL_ROW, styles.words]}>
        <View style={[styles.tile, { backgroundColor: tone + GROUND }]}>
          <AppIcon color={tone} name={icon} />
        </View>
        <View style={styles.texts}>
          <Text style={textStyles.name}>{title}</Text>
          {caption !== '' && <Text style={textStyles.text}>{caption}</Text>}
          <Text style={textStyles.label}>{subtitle}</Text>
        </View>
      </View>
      <MetricRing
        color={tone}
        label={`امتیاز ${title}`}
        progress={(score ?? 0) / 100}
        showLabel={false}
        size={76}
        strokeWidth={6}
        valueLabel={score === null ? '—' : `${Math.round(score)}٪`}
      />
    </Card>
  );
}

const { radii, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: spacing[3] },
  tile: { alignItems: 'center', borderRadius: radii.medium, height: 44, justifyContent: 'center', width: 44 },
  words: { alignItems: 'center', flex: 1, gap: spacing[3] },
  texts: { flex: 1 },
});
