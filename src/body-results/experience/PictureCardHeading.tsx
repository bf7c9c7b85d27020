/*
 * Lays out the eyebrow and title of a picture card beside a badge that the caller provides as a
 * finished element.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { LTR_TEXT, RTL_ROW } from '@/design/text/direction';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

type PictureCardHeadingProps = { eyebrow: string; title: string; badge: ReactNode };

/** The heading of a card with a body image: an English eyebrow above a Persian title. */
export function PictureCardHeading({ eyebrow, title, badge }: PictureCardHeadingProps) {
  return (
    <View style={[RTL_ROW, styles.heading]}>
      <View style={styles.texts}>
        <Text style={[textStyles.eyebrow, LTR_TEXT, styles.eyebrow]}>{eyebrow}</Text>
        <Text accessibilityRole="header" aria-level={3} style={textStyles.sectionTitle}>
          {title}
        </Text>
      </View>
      {badge}
    </View>
  );
}

const { spacing, typography } = korvantaTokens;

/**
 * `eyebrow` comes last in its style array, so its alignment wins: the English text runs from left
 * to right but still sits at the right edge. `flex: 1` gives the texts the width that the badge
 * leaves.
 */
const styles = StyleSheet.create({
  heading: { alignItems: 'center', gap: spacing[3] },
  texts: { flex: 1 },
  eyebrow: { fontFamily: typography.fontFamily.bodyEnglish, letterSpacing: 1, textAlign: 'right' },
});
