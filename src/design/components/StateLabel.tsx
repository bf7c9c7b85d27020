import { StyleSheet, Text, View } from 'react-native';
import { getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';

const { colors, radii, spacing, typography } = korvantaTokens;

const stateColors = {
  now: colors.aqua,
  done: colors.success,
  attention: colors.amber,
  failed: colors.danger,
  /** Neutral, for example "over" or "not started". */
  idle: colors.muted,
};

type StateLabelProps = {
  state: keyof typeof stateColors;
  label: string;
  /** For rows with a lot of other content. */
  small?: boolean;
};

/** The state of an item, at the end of its row or under its title: a dot and a word, never the colour alone. */
export function StateLabel({ state, label, small = false }: StateLabelProps) {
  const color = stateColors[state];
  return (
    <View style={[styles.state, getRowDirectionStyle(useDirection())]}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <Text style={[small ? textStyles.label : textStyles.text, styles.word, useTextDirection(), { color }]}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  state: { alignItems: 'center', flexShrink: 1, gap: spacing[2] },
  dot: { borderRadius: radii.pill, height: 8, width: 8 },
  word: { flexShrink: 1, fontWeight: typography.fontWeight.bold },
});
