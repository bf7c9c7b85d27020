/*
 * Draws a rounded, bordered panel with a shadow and decorates it behind its content. The
 * decorations come before the children and so are painted under them, while the caller's `style`
 * comes last and overrides the variant's background.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { RTL_LAYOUT } from './direction';
import { shadowStyle } from './shadow';
import { korvantaTokens } from './tokens';

type CinematicSurfaceProps = ViewProps & {
  /**
   * The name doubles as the key into `styles`, so a new variant needs a style of the same name.
   */
  variant?: 'default' | 'hero' | 'quiet';
  /** A short signal bar on the top edge. */
  accent?: boolean;
};

export function CinematicSurface({
  variant = 'default',
  accent = false,
  style,
  children,
  ...viewProps
}: CinematicSurfaceProps) {
  return (
    <View {...viewProps} style={[styles.surface, styles[variant], style]}>
      <View style={styles.highlight} />
      <View style={styles.glow} />
      {accent ? <View style={styles.signal} /> : null}
      {children}
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * Out of the layout flow, so the decorations don't move the children, and transparent to touches.
 */
const layer = { pointerEvents: 'none', position: 'absolute' } as const;

/**
 * `overflow` trims the glow to a corner: 190 wide and starting at -80, it shows 110 points, and
 * 160 high from -92, it shows 68.
 */
const styles = StyleSheet.create({
  surface: {
    ...RTL_LAYOUT,
    ...shadowStyle('card'),
    borderColor: colors.line,
    borderRadius: radii.extraLarge,
    borderWidth: 1,
    overflow: 'hidden',
  },
  default: { backgroundColor: colors.surface },
  hero: { backgroundColor: colors.hero },
  quiet: { backgroundColor: colors.surfaceSubtle },
  highlight: {
    ...layer,
    backgroundColor: colors.surfaceHighlight,
    height: 1,
    end: spacing[4],
    start: spacing[4],
    top: 0,
  },
  glow: {
    ...layer,
    backgroundColor: colors.aquaAtmosphere,
    borderRadius: radii.pill,
    height: 160,
    opacity: 0.55,
    start: -80,
    top: -92,
    width: 190,
  },
  signal: {
    ...layer,
    backgroundColor: colors.aqua,
    borderRadius: radii.pill,
    height: 2,
    end: spacing[5],
    top: 0,
    width: 52,
  },
});
