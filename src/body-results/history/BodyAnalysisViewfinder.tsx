/*
 * Draws a picture with four corner marks and a scan line over it, then the caller's children on
 * top. Later siblings paint over earlier ones, so the order of the elements matters.
 */
import { Image, StyleSheet, View, type ViewProps } from 'react-native';
import { shadowStyle } from '@/design/shadow';
import { korvantaTokens } from '@/design/tokens';
import { bodyResultAssets } from '../bodyResultAssets';

/** A body image in the viewfinder of a camera, with a scan line across it. */
export function BodyAnalysisViewfinder({ style, children, ...viewProps }: ViewProps) {
  // `style` is taken out of the other props and merged after `frame`, so a caller can size or
  // override the frame without losing its look.
  return (
    <View {...viewProps} style={[styles.frame, style]}>
      <Image resizeMode="contain" source={bodyResultAssets.overview.male.front} style={styles.picture} />
      <View style={[styles.corner, styles.top, styles.start]} />
      <View style={[styles.corner, styles.top, styles.end]} />
      <View style={[styles.corner, styles.bottom, styles.start]} />
      <View style={[styles.corner, styles.bottom, styles.end]} />
      <View style={styles.scanLine} />
      {children}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

const LINE = 2;

/**
 * Picture and corner marks are sized in percent, so the caller has to give the frame a size. In a
 * frame of 72 by 96, a corner measures 7.2 by 9.6.
 */
const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    backgroundColor: colors.surfaceSubtle,
    borderRadius: radii.medium,
    overflow: 'hidden',
    padding: spacing[2],
  },
  picture: { height: '100%', width: '100%' },
  corner: { borderColor: colors.aqua, height: '10%', position: 'absolute', width: '10%' },
  top: { borderTopWidth: LINE, top: spacing[2] },
  bottom: { borderBottomWidth: LINE, bottom: spacing[2] },
  start: { borderStartWidth: LINE, start: spacing[2] },
  end: { borderEndWidth: LINE, end: spacing[2] },
  scanLine: {
    ...shadowStyle('glow'),
    backgroundColor: colors.aqua,
    end: spacing[3],
    height: LINE,
    position: 'absolute',
    start: spacing[3],
    top: '42%',
  },
});
