/*
 * Draws icons as characters of the font family `material-community`, which must be loaded under
 * that name. The table `glyphs` feeds everything else: the name type, the list of names and both
 * components. `AppIcon` draws in a fixed square with its own colour, while `TextIcon` follows the
 * text around it.
 */
import { memo } from 'react';
import { StyleSheet, Text, type StyleProp, type TextStyle } from 'react-native';
import { type Direction } from '../text/direction';
import { isolated } from '../text/figureText';
import { korvantaTokens } from '../tokens';

// A short list of glyphs, because the icon set's own glyph map would load some 200 kB at every start.
const glyphs = {
  home: { name: 'home-variant-outline', codePoint: 0xf0ba7 },
  training: { name: 'dumbbell', codePoint: 0xf01e6 },
  nutrition: { name: 'silverware-fork-knife', codePoint: 0xf0a70 },
  profile: { name: 'account-circle-outline', codePoint: 0xf0b55 },
  doctor: { name: 'doctor', codePoint: 0xf0a42 },
  supplement: { name: 'pill', codePoint: 0xf0402 },
  lab: { name: 'flask-outline', codePoint: 0xf0096 },
  document: { name: 'file-document-outline', codePoint: 0xf09ee },
  info: { name: 'information-outline', codePoint: 0xf02fd },
  feedback: { name: 'message-check-outline', codePoint: 0xf1b8b },
  lock: { name: 'lock-outline', codePoint: 0xf0341 },
  progress: { name: 'chart-line', codePoint: 0xf012a },
  check: { name: 'check', codePoint: 0xf012c },
  more: { name: 'dots-horizontal', codePoint: 0xf01d8 },
  bodyAnalysis: { name: 'human-male-height-variant', codePoint: 0xf0efc },
  camera: { name: 'camera-outline', codePoint: 0xf0d5d },
  catalogue: { name: 'food-variant', codePoint: 0xf025c },
  delete: { name: 'delete-outline', codePoint: 0xf09e7 },
  foodLog: { name: 'food-apple-outline', codePoint: 0xf0c84 },
  play: { name: 'play-circle-outline', codePoint: 0xf040d },
  clock: { name: 'clock-outline', codePoint: 0xf0150 },
  calendar: { name: 'calendar-outline', codePoint: 0xf0b67 },
  flame: { name: 'fire', codePoint: 0xf0238 },
  flash: { name: 'flash', codePoint: 0xf0241 },
  ruler: { name: 'ruler', codePoint: 0xf046d },
  scale: { name: 'scale-balance', codePoint: 0xf05d1 },
  target: { name: 'target', codePoint: 0xf04fe },
  shield: { name: 'shield-check-outline', codePoint: 0xf0cc8 },
  arrowLeft: { name: 'arrow-left', codePoint: 0xf004d },
  arrowRight: { name: 'arrow-right', codePoint: 0xf0054 },
  chevronDown: { name: 'chevron-down', codePoint: 0xf0140 },
  chevronUp: { name: 'chevron-up', codePoint: 0xf0143 },
  refresh: { name: 'refresh', codePoint: 0xf0450 },
  close: { name: 'close', codePoint: 0xf0156 },
  star: { name: 'star-four-points', codePoint: 0xf0ae2 },
  dot: { name: 'circle-medium', codePoint: 0xf09de },
  genderMale: { name: 'gender-male', codePoint: 0xf029d },
  genderFemale: { name: 'gender-female', codePoint: 0xf029c },
} as const;

/**
 * Taken from the table's keys, so a new entry is at once a valid name and a misspelt one fails
 * type checking.
 */
export type AppIconName = keyof typeof glyphs;

/**
 * In the order of the table. The cast is needed because `Object.keys` returns plain strings.
 */
export const korvantaIconNames = Object.keys(glyphs) as AppIconName[];

/** The glyph's name in the Material Design Icons community set. */
export function korvantaIconName(name: AppIconName) {
  // The `?.` gives undefined instead of throwing when untyped data brings in an unknown name.
  return glyphs[name]?.name;
}

/** In a right-to-left layout the back arrow points right. */
export function korvantaDirectionalIconName(kind: 'back' | 'forward', direction: Direction = 'rtl') {
  // Right when both comparisons agree: `back` in `rtl` is true and true, `forward` in `ltr` is
  // false and false. `back` in `ltr` is true and false, so it points left.
  return (kind === 'back') === (direction === 'rtl') ? 'arrowRight' : 'arrowLeft';
}

type AppIconProps = {
  name: AppIconName;
  color?: string;
  /**
   * Sets the font size, line height, width and height together: 20 gives a glyph of 20 in a box of
   * 20 by 20.
   */
  size?: number;
  /**
   * Applied last, so it can override the colour and size. A `fontSize` set here leaves the box as
   * it was.
   */
  style?: StyleProp<TextStyle>;
  /** Only for an icon outside of any labelled control. Without a label, screen readers skip the icon. */
  accessibilityLabel?: string;
};

/**
 * Skips rendering while the props are shallowly equal. A `style` object created anew in each
 * render of the parent defeats this.
 */
export const AppIcon = memo(function AppIcon({
  name,
  color = korvantaTokens.colors.ink,
  size = korvantaTokens.iconSize.md,
  style,
  accessibilityLabel,
}: AppIconProps) {
  // Tests for undefined, so an empty label still counts as a label and keeps the image role.
  const isSilent = accessibilityLabel === undefined;
  const glyph = glyphs[name];
  // An unknown name draws an empty box of the same size. `fromCodePoint` is needed because the
  // code points lie above 0xffff: `fromCharCode` would cut 0xf012c to 0x012c, another character.
  // Font scaling is off because a larger glyph would outgrow its fixed box.
  return (
    <Text
      accessible={!isSilent}
      accessibilityLabel={accessibilityLabel}
      accessibilityRole={isSilent ? undefined : 'image'}
      aria-hidden={isSilent}
      allowFontScaling={false}
      selectable={false}
      style={[styles.glyph, { color, fontSize: size, lineHeight: size, width: size, height: size }, style]}
    >
      {glyph && String.fromCodePoint(glyph.codePoint)}
    </Text>
  );
});

/** An icon inside a `Text`, in that text's size and colour. */
export const TextIcon = ({ name }: { name: AppIconName }) => (
  <Text aria-hidden style={styles.inText}>
    {/* Without `isolated`, a text that begins with an icon would run left to right. */}
    {isolated(String.fromCodePoint(glyphs[name].codePoint))}
  </Text>
);

/**
 * Nested text inherits the weight around it, so `inText` sets it back to normal. `flexShrink: 0`
 * keeps an icon square beside a long label, and without `includeFontPadding: false` Android could
 * add space that moves the glyph off centre.
 */
const styles = StyleSheet.create({
  inText: { fontFamily: 'material-community', fontWeight: 'normal' },
  glyph: {
    flexShrink: 0,
    fontFamily: 'material-community',
    includeFontPadding: false,
    textAlign: 'center',
    writingDirection: 'ltr',
  },
});
