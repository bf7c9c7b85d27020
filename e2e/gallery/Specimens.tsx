/*
 * Lays out the gallery: a titled section holds a wrapping grid, and each specimen in it works out
 * its own width from the window. The grid and the specimens use the same GAP, which the width
 * formula relies on.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { SectionHeader } from '@/design';
import { RTL_LAYOUT, RTL_ROW } from '@/design/text/direction';
import { getResponsiveLayout } from '@/design/components/Screen';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/** A section of the gallery, with its specimens side by side if the window is wide enough. */
export function Specimens({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.chapter}>
      <SectionHeader title={title} />
      <View style={styles.grid}>{children}</View>
    </View>
  );
}

export function Specimen({ name, wide = false, children }: { name: string; wide?: boolean; children: ReactNode }) {
  const { width, height } = useWindowDimensions();
  const { contentWidth } = getResponsiveLayout(width, height);
  // One gap is added to the content width because n columns have only n - 1 gaps. With a GAP of 20
  // and a content width of 1000, 1020 / 340 gives 3 columns of 1020 / 3 - 20 = 320 each. Rounding
  // down keeps the row from wrapping early, and a narrow window still gets one column.
  const columns = wide ? 1 : Math.max(1, Math.floor((contentWidth + GAP) / (NARROWEST + GAP)));
  return (
    <View style={[styles.specimen, { width: Math.floor((contentWidth + GAP) / columns) - GAP }]}>
      <Text style={textStyles.label}>{name}</Text>
      {children}
    </View>
  );
}

/** A row that wraps. */
export function Line({ children }: { children: ReactNode }) {
  return <View style={styles.line}>{children}</View>;
}

const { spacing } = korvantaTokens;

const GAP = spacing[5];
const NARROWEST = 320;

const styles = StyleSheet.create({
  chapter: { ...RTL_LAYOUT, gap: spacing[4] },
  grid: { ...RTL_ROW, alignItems: 'flex-start', flexWrap: 'wrap', gap: GAP },
  specimen: { gap: spacing[3] },
  line: { ...RTL_ROW, alignItems: 'center', flexWrap: 'wrap', gap: spacing[3] },
});
