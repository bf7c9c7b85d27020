/*
 * Draws a round picture of a person and falls back to a letter if there is no photo, its address
 * can't be resolved or the image fails to load. Both forms share `styles.circle`, so the size
 * stays the same when one replaces the other.
 */
import { useState } from 'react';
import { Image, StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/design/textStyles';
import { korvantaTokens } from '@/design/tokens';
import { resolveBackendResourceUrl } from '@/session/backendUrl';
import { getMobileRuntimeConfig } from '@/session/runtimeConfig';

type PersonCircleProps = { name: string; photoUrl?: string | null; filled?: boolean };

/** The person's photo, or the first letter of the name. */
export function PersonCircle({ name, photoUrl, filled = false }: PersonCircleProps) {
  // Holds the address that failed instead of a flag, so a new photo is tried at once without a
  // reset.
  const [failedUrl, setFailedUrl] = useState<string | null>(null);
  const url = photoUrl ? photoAddress(photoUrl) : null;
  if (url && url !== failedUrl) {
    return (
      <Image
        accessibilityLabel={name}
        alt={name}
        onError={() => setFailedUrl(url)}
        source={{ uri: url }}
        style={styles.circle}
      />
    );
  }
  // Hidden from screen readers, while the photo carries the name as its label. Spreading the name
  // splits it by code points, so a first character made of two UTF-16 units stays intact. An empty
  // name leaves the circle blank.
  return (
    <View aria-hidden style={[styles.circle, filled && styles.filled]}>
      {/* The circle keeps its size, so its letter does too. */}
      <Text allowFontScaling={false} style={[textStyles.figure, styles.letter, filled && styles.filledLetter]}>
        {[...name][0]?.toLocaleUpperCase('fa-IR')}
      </Text>
    </View>
  );
}

function photoAddress(photoUrl: string): string | null {
  try {
    return resolveBackendResourceUrl(photoUrl, getMobileRuntimeConfig().apiBaseUrl);
  } catch {
    // An address that can't be resolved counts as no photo, so rendering goes on with the letter.
    return null;
  }
}

const { colors, layout, radii } = korvantaTokens;

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.lineStrong,
    borderRadius: radii.pill,
    borderWidth: 1,
    height: layout.minimumTouchTarget,
    justifyContent: 'center',
    width: layout.minimumTouchTarget,
  },
  filled: { backgroundColor: colors.aqua },
  letter: { color: colors.aqua, textAlign: 'center' },
  filledLetter: { color: colors.petrol },
});
