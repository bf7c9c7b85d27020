/*
 * Shows the brand picture beside its label, as a link when there is an `onPress` and as a plain
 * labelled view otherwise. Both forms share the same content and base style, so they look alike
 * until pressed.
 */
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { RTL_ROW, RTL_TEXT } from '../text/direction';
import { korvantaTokens } from '../tokens';

/**
 * The bundler resolves this path while building, so it must stay a literal string.
 */
const brandPicture = require('../../../assets/branding/korvanta-brand.png');

type BrandMarkProps = {
  label: string;
  compact?: boolean;
  /** Makes the mark a link. */
  onPress?: () => void;
  /**
   * Replaces `label` for screen readers; the visible text stays.
   */
  accessibilityLabel?: string;
  /**
   * The picture gets the same id with a suffix: `brand` gives `brand-image`. Without an id, it
   * gets none.
   */
  testID?: string;
};

export function BrandMark({ label, compact = false, onPress, accessibilityLabel = label, testID }: BrandMarkProps) {
  const content = (
    <>
      <Image
        source={brandPicture}
        style={compact ? styles.compactPicture : styles.picture}
        resizeMode="contain"
        accessible={false}
        aria-hidden
        accessibilityIgnoresInvertColors
        testID={testID && `${testID}-image`}
      />
      <Text style={[styles.label, compact && styles.compactLabel]}>{label}</Text>
    </>
  );
  if (!onPress) {
    // `accessible` joins picture and text into one element, so that the name is read once.
    return (
      <View accessible accessibilityLabel={accessibilityLabel} style={styles.mark} testID={testID}>
        {content}
      </View>
    );
  }
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={({ pressed }) => [styles.mark, pressed && styles.pressed]}
      testID={testID}
    >
      {content}
    </Pressable>
  );
}

const { colors, layout, motion, spacing, typography } = korvantaTokens;

/**
 * The minimum touch size also applies without `onPress`, so adding a link doesn't shift the
 * layout.
 */
const styles = StyleSheet.create({
  mark: {
    ...RTL_ROW,
    alignItems: 'center',
    gap: spacing[2],
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
    paddingHorizontal: spacing[1],
  },
  pressed: { opacity: 0.86, transform: [{ scale: motion.pressedScale }] },
  picture: { width: 38, height: 38 },
  compactPicture: { width: 28, height: 28 },
  label: {
    ...RTL_TEXT,
    color: colors.mist,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: 22,
    fontWeight: typography.fontWeight.extraBold,
  },
  compactLabel: { fontSize: typography.fontSize.body },
});
