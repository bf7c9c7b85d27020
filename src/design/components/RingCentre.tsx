import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import { LTR_CENTER_TEXT } from '../text/direction';
import { korvantaTokens } from '../tokens';

type RingCentreProps = { value: string; caption?: string; captionStyle?: StyleProp<TextStyle> };

/** The texts grow with the font scale only up to these factors, because the ring around them doesn't grow. */
const LARGEST_VALUE = 1.3;
const LARGEST_CAPTION = 1.15;

/** The texts in the centre of a ring. Screen readers get a label and the percentage from the ring itself. */
export const RingCentre = ({ value, caption, captionStyle }: RingCentreProps) => (
  <View style={styles.centre}>
    <Text maxFontSizeMultiplier={LARGEST_VALUE} style={styles.value}>
      {value}
    </Text>
    {caption ? (
      <Text maxFontSizeMultiplier={LARGEST_CAPTION} style={[styles.caption, captionStyle]}>
        {caption}
      </Text>
    ) : null}
  </View>
);

const { colors, typography } = korvantaTokens;

const styles = StyleSheet.create({
  centre: { alignItems: 'center', inset: 0, justifyContent: 'center', pointerEvents: 'none', position: 'absolute' },
  value: {
    ...LTR_CENTER_TEXT,
    color: colors.ink,
    // The Latin font has no Persian digits.
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.lg,
    fontWeight: typography.fontWeight.extraBold,
    lineHeight: 24,
  },
  caption: {
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: 10,
    lineHeight: 14,
    maxWidth: '74%',
  },
});
