/*
 * Opens a screen with the brand mark and an optional action in one row, and the title with its
 * optional lines in a block below. Everything is laid out right to left; there is no direction to
 * choose.
 */
import { type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { BrandMark } from './BrandMark';
import { RTL_LAYOUT, RTL_ROW, RTL_TEXT } from './direction';
import { korvantaTokens } from './tokens';

type ScreenHeaderProps = {
  title: string;
  eyebrow?: string;
  subtitle?: string;
  /** Stands at the far end of the brand's row. */
  action?: ReactNode;
  /**
   * Passed to `BrandMark` as its label.
   */
  brand?: string;
  /**
   * Tightens the gap between the two blocks and shrinks the title. The brand mark is in its
   * compact form either way.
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
  // `action` goes in without a wrapper, so it brings its own size and touch target. Without one,
  // the mark still stands at the row's start.
  return (
    <View style={[styles.header, compact && styles.compactHeader]}>
      <View style={styles.brandRow}>
        <BrandMark compact label={brand} testID="screen-header-brand-mark" />
        {action}
      </View>
      <View>
        {eyebrow ? <Text style={styles.eyebrow}>{eyebrow}</Text> : null}
        <Text accessibilityRole="header" style={[styles.title, compact && styles.compactTitle]}>
          {title}
        </Text>
        {subtitle ? <Text style={styles.subtitle}>{subtitle}</Text> : null}
      </View>
    </View>
  );
}

const { colors, layout, spacing, typography } = korvantaTokens;

/**
 * The brand row keeps the touch target's height even when it holds no action, so the title doesn't
 * jump when one appears.
 */
const styles = StyleSheet.create({
  header: { ...RTL_LAYOUT, width: '100%', gap: spacing[3] },
  compactHeader: { gap: spacing[2] },
  brandRow: {
    ...RTL_ROW,
    alignItems: 'center',
    justifyContent: 'space-between',
    // The mark's own inset, so that the picture stands above the title's edge.
    marginStart: -spacing[1],
    minHeight: layout.minimumTouchTarget,
  },
  eyebrow: {
    ...RTL_TEXT,
    color: colors.aqua,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.compact,
    fontWeight: typography.fontWeight.bold,
    lineHeight: 20,
  },
  title: {
    ...RTL_TEXT,
    color: colors.ink,
    fontFamily: typography.fontFamily.displayPersian,
    fontSize: typography.fontSize.h1,
    lineHeight: 40,
  },
  compactTitle: { fontSize: typography.fontSize.h2, lineHeight: 32 },
  subtitle: {
    ...RTL_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    lineHeight: 22,
  },
});
