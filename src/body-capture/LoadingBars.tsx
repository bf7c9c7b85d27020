/*
 * Holds the place of loading content with two bars, one at two thirds of the width and a tall one
 * with card corners, both carrying the same label.
 */
import { StyleSheet, View } from 'react-native';
import { Skeleton } from '@/design';
import { korvantaTokens } from '@/design/tokens';

/** Skeleton of a heading and the content below it. */
export function LoadingBars({ label }: { label: string }) {
  return (
    <View style={styles.bars}>
      <Skeleton accessibilityLabel={label} height={32} width="66%" />
      <Skeleton accessibilityLabel={label} height={320} radius={korvantaTokens.radii.card} />
    </View>
  );
}

const styles = StyleSheet.create({ bars: { gap: korvantaTokens.spacing[3] } });
