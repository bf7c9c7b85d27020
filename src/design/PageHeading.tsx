/*
 * Heads a page with a title, optional lines above and below it, and room for one control at the
 * side. `direction` sets both the order of the row and the alignment of the texts, so the two
 * can't drift apart.
 */
import { type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type Direction, getRowDirectionStyle, getTextDirectionStyle } from './direction';
import { korvantaTokens } from './tokens';

type PageHeadingProps = {
  title: string;
  eyebrow?: string;
  supportingText?: string;
  /** Stands at the row's end and keeps its width; the texts wrap. */
  action?: ReactNode;
  /**
   * On unless switched off: the larger title needs an explicit `compact={false}`.
   */
  compact?: boolean;
  direction?: Direction;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export function PageHeading({
  title,
  eyebrow,
  supportingText,
  action,
  compact = true,
  direction = 'rtl',
  style,
  testID,
}: PageHeadingProps) {
  const textDirection = getTextDirectionStyle(direction);
  // The caller's `style` comes last and can override the row's direction as well as its spacing.
  return (
    <View style={[styles.heading, getRowDirectionStyle(direction), style]} testID={testID}>
      <View style={styles.copy}>
        {eyebrow ? <Text style={[styles.eyebrow, textDirection]}>{eyebrow}</Text> : null}
        <Text accessibilityRole="header" style={[styles.title, compact && styles.compactTitle, textDirection]}>
          {title}
        </Text>
        {supportingText ? <Text style={[styles.supportingText, textDirection]}>{supportingText}</Text> : null}
      </View>
      {action ? <View style={styles.action}>{action}</View> : null}
    </View>
  );
}

const { colors, layout, spacing, typography } = korvantaTokens;

/**
 * The minimum height holds with or without an action, so a one-line heading doesn't fall below the
 * touch target. `compactTitle` follows `title` and replaces just the size and the line height, 40
 * by 32; font and colour remain.
 */
const styles = StyleSheet.create({
  heading: { alignItems: 'center', gap: spacing[3], minHeight: layout.minimumTouchTarget, width: '100%' },
  copy: { flex: 1, minWidth: 0 },
  action: { flexShrink: 0, minWidth: layout.minimumTouchTarget },
  eyebrow: {
    color: colors.aqua,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.compact,
    fontWeight: typography.fontWeight.bold,
    letterSpacing: 0.7,
    lineHeight: 20,
  },
  title: {
    color: colors.ink,
    fontFamily: typography.fontFamily.displayPersian,
    fontSize: typography.fontSize.h1,
    lineHeight: 40,
  },
  compactTitle: { fontSize: typography.fontSize.h2, lineHeight: 32 },
  supportingText: {
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    lineHeight: 22,
  },
});
