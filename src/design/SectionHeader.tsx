/*
 * Titles a section within a screen and can offer one text button beside the title. The title is
 * announced as a heading of level 2, the level `Dialog` also gives its title.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { RTL_CENTER_TEXT, RTL_ROW } from './direction';
import { textStyles } from './textStyles';
import { korvantaTokens } from './tokens';

type SectionHeaderProps = {
  title: string;
  eyebrow?: string;
  /**
   * Shown only together with `onAction`; either one alone gives no button.
   */
  actionLabel?: string;
  onAction?: () => void;
};

export function SectionHeader({ title, eyebrow, actionLabel, onAction }: SectionHeaderProps) {
  return (
    <View style={styles.header}>
      <View style={styles.copy}>
        {eyebrow ? <Text style={textStyles.eyebrow}>{eyebrow}</Text> : null}
        <Text accessibilityRole="header" aria-level={2} style={textStyles.title}>
          {title}
        </Text>
      </View>
      {actionLabel && onAction ? (
        <Pressable
          accessibilityRole="button"
          onPress={onAction}
          style={({ pressed }) => [styles.action, pressed && styles.pressedAction]}
        >
          <Text style={styles.actionLabel}>{actionLabel}</Text>
        </Pressable>
      ) : null}
    </View>
  );
}

const { colors, layout, spacing, typography } = korvantaTokens;

/**
 * The title block takes the width the action leaves. The action may use at most half the row, so a
 * long label wraps there instead of squeezing out the title, and its minimum sizes keep a short
 * one easy to hit.
 */
const styles = StyleSheet.create({
  header: { ...RTL_ROW, alignItems: 'center', gap: spacing[3], justifyContent: 'space-between' },
  copy: { flex: 1, minWidth: 0 },
  action: {
    alignItems: 'flex-end',
    justifyContent: 'center',
    maxWidth: '50%',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
  },
  pressedAction: { opacity: 0.7 },
  actionLabel: {
    ...RTL_CENTER_TEXT,
    color: colors.aqua,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.compact,
    fontWeight: typography.fontWeight.bold,
  },
});
