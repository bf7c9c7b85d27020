/*
 * Draws the top of a screen: a row with the brand mark and an optional action, then the title
 * between an optional eyebrow and subtitle. Both hooks read the page's direction. One result lays
 * out the header and its brand row, the other styles the eyebrow, title and subtitle.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { BrandMark } from './BrandMark';

type ScreenHeaderProps = {
  title: string;
  /**
   * An empty string counts as absent, here and in `subtitle`, so it leaves no blank line.
   */
  eyebrow?: string;
  subtitle?: string;
  /** At the end of the brand's row. */
  action?: ReactNode;
  brand?: string;
  /**
   * Takes `textStyles.title` instead of `largeTitle`, and `spacing[2]` instead of `spacing[3]`
   * between the two blocks. The brand mark is compact either way.
   */
  compact?: boolean;
};

export function ScreenHeader({
  title,
  eyebrow,
  subtitle,
  action,
  brand = 'KORVANTA',
  compact = false,
}: ScreenHeaderProps) {
  const direction = useDirection();
  const textDirection = useTextDirection();
  return (
    <View style={[styles.header, { direction }, compact && styles.compactHeader]}>
      <View style={[styles.brandRow, getRowDirectionStyle(direction)]}>
        <BrandMark compact label={brand} testID="screen-header-brand-mark" />
        {action}
      </View>
      <View>
        {eyebrow ? <Text style={[textStyles.eyebrow, textDirection]}>{eyebrow}</Text> : null}
        <Text accessibilityRole="header" style={[compact ? textStyles.title : textStyles.largeTitle, textDirection]}>
          {title}
        </Text>
        {subtitle ? <Text style={[textStyles.mutedText, textDirection]}>{subtitle}</Text> : null}
      </View>
    </View>
  );
}

const { layout, spacing } = korvantaTokens;

const styles = StyleSheet.create({
  header: { width: '100%', gap: spacing[3] },
  compactHeader: { gap: spacing[2] },
  brandRow: {
    alignItems: 'center',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    // Offsets the brand mark's own padding, so that its picture lines up with the title.
    marginStart: -spacing[1],
    minHeight: layout.minimumTouchTarget,
  },
});
