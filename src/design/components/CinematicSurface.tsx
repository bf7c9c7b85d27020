/*
 * Draws a rounded, bordered surface with decoration behind its content: a thin line along the top,
 * a corner glow and, on request, a short accent bar. The decorations are absolutely positioned and
 * come before the children, so they take no space in the layout and the content is painted over
 * them. Their sides follow the page's direction, which is also set on the surface itself.
 */
import { useId } from 'react';
import { StyleSheet, View, type ViewProps } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';
import { useDirection } from '../text/pageDirection';
import { shadowStyle } from '../shadow';
import { korvantaTokens } from '../tokens';

type CinematicSurfaceProps = ViewProps & {
  variant?: 'default' | 'hero' | 'quiet';
  /** Shows a short aqua bar on the top edge. */
  accent?: boolean;
};

/** For the main card of a screen. For other cards use `Card`. */
export function CinematicSurface({
  variant = 'default',
  accent = false,
  style,
  children,
  ...viewProps
}: CinematicSurfaceProps) {
  // `style` comes last and can override the variant. The surface clips its content, so the square
  // glow follows the rounded corner, and children can't reach past the edge either.
  return (
    <View {...viewProps} style={[styles.surface, { direction: useDirection() }, styles[variant], style]}>
      <View style={styles.highlight} />
      <Glow />
      {accent ? <View style={styles.signal} /> : null}
      {children}
    </View>
  );
}

/** A glow that fades out from the top corner at the start side. */
function Glow() {
  // On the web, SVG ids count for the whole page. With a fixed id, several surfaces would all
  // refer to the first gradient, which may be centred on the other side.
  const id = useId();
  // `start: 0` moves the box to the correct side, but `cx` is a plain coordinate that doesn't
  // mirror. From right to left the centre is therefore at 160, the right edge of the box,
  // otherwise at 0.
  const isFromRight = useDirection() === 'rtl';
  return (
    <View style={styles.glow}>
      <Svg height={GLOW_RADIUS} width={GLOW_RADIUS}>
        <Defs>
          <RadialGradient
            cx={isFromRight ? GLOW_RADIUS : 0}
            cy={0}
            gradientUnits="userSpaceOnUse"
            id={id}
            r={GLOW_RADIUS}
          >
            <Stop offset="0" stopColor={colors.aqua} stopOpacity={0.15} />
            <Stop offset="1" stopColor={colors.aqua} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Rect fill={`url(#${id})`} height={GLOW_RADIUS} width={GLOW_RADIUS} />
      </Svg>
    </View>
  );
}

const { colors, radii, spacing } = korvantaTokens;

/**
 * Both the side of the drawn square and the radius of the gradient, so the glow reaches zero
 * opacity exactly at the far edges. Halfway, at 80, the opacity is about 0.075.
 */
const GLOW_RADIUS = 160;

/**
 * Shared by the decorations. Without `pointerEvents: 'none'` they could take touches meant for the
 * surface.
 */
const layer = { pointerEvents: 'none', position: 'absolute' } as const;

const styles = StyleSheet.create({
  surface: {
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
  glow: { ...layer, start: 0, top: 0 },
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
