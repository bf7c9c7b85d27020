import { StyleSheet, View } from 'react-native';
import { Skeleton } from '@/design';
import { korvantaTokens } from '@/design/tokens';

/** A heading and what stands below it, as long as they load. */
export function LoadingBars({ label }: { label: string }) {
  return (
    <View style={styles.bars}>
      <Skeleton accessibilityLabel={label} height={32} width="66%" />
      <Skeleton accessibilityLabel={label} height={320} radius={korvantaTokens.radii.card} />
    </View>
  );
}

const styles = StyleSheet.create({ bars: { gap: korvantaTokens.spacing[3] } });
