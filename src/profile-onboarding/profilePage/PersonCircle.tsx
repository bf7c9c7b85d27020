/*
 * Draws a person as a round photo and falls back to a letter when there is no photo, its address
 * can't be resolved or the image fails to load. Both variants share the circle style and the size,
 * so the switch between them keeps the dimensions.
 */
import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { resolveProfilePhotoUrl } from './profilePhoto';

type PersonCircleProps = { name: string; photoUrl?: string | null; filled?: boolean; size?: 48 | 56 };

/** The person's photo, or the first letter of the name. */
export function PersonCircle({ name, photoUrl, filled = false, size = 48 }: PersonCircleProps) {
  // Holds the failed address rather than a flag, so a new photo is tried even after the previous
  // one failed.
  const [failedUrl, setFailedUrl] = useState<string | null>(null);
  const measure = { height: size, width: size };
  const url = photoUrl ? photoAddress(photoUrl) : null;
  if (url && url !== failedUrl) {
    return (
      <Image
        accessibilityLabel={name}
        alt={name}
        onError={() => setFailedUrl(url)}
        source={{ uri: url }}
        style={[styles.circle, measure]}
      />
    );
  }
  // Spreading the name splits it by code point, so a first character made of two UTF-16 units
  // stays whole. A blank name shows «ک».
  return (
    <View aria-hidden style={[styles.circle, measure, filled && styles.filled]}>
      {/* The circle ignores the font scale, so its letter does too. */}
      <Text allowFontScaling={false} style={[textStyles.figure, styles.letter, filled && styles.filledLetter]}>
        {([...name.trim()][0] ?? 'ک').toLocaleUpperCase('fa-IR')}
      </Text>
    </View>
  );
}

/**
 * An address that throws is treated as no photo, which keeps the error out of rendering.
 */
function photoAddress(photoUrl: string): string | null {
  try {
    return resolveProfilePhotoUrl(photoUrl);
  } catch {
    return null;
  }
}

const { colors, radii } = korvantaTokens;

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.lineStrong,
    borderRadius: radii.pill,
    borderWidth: 1,
    justifyContent: 'center',
  },
  filled: { backgroundColor: colors.aqua },
  letter: { color: colors.aqua, textAlign: 'center' },
  filledLetter: { color: colors.petrol },
});
