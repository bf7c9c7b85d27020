import { type ReactNode, type Ref } from 'react';
import {
  ActivityIndicator,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { announcedChoice, announcedState } from '../accessibility/announcedState';
import { getRowDirectionStyle, withDirectionMark } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';

const { colors, layout, motion, spacing, typography } = korvantaTokens;

const variantColors = {
  primary: { label: colors.canvas, spinner: colors.canvas },
  secondary: { label: colors.mist, spinner: colors.aqua },
  ghost: { label: colors.mist, spinner: colors.aqua },
  danger: { label: colors.canvas, spinner: colors.canvas },
};

const outlinedDanger = { label: colors.danger, spinner: colors.danger };

type ButtonProps = Omit<PressableProps, 'children' | 'disabled' | 'style'> & {
  ref?: Ref<View>;
  label?: string;
  /** Replaces the visible label; screen readers still announce `label`. */
  children?: ReactNode;
  variant?: keyof typeof variantColors;
  /** A smaller button, for example in the rows of a list. The variant `danger` is then outlined instead of filled. */
  quiet?: boolean;
  /** Replaces the label with a spinner, keeps the button's size and ignores presses. */
  loading?: boolean;
  loadingAccessibilityLabel?: string;
  disabled?: boolean;
  leadingIcon?: ReactNode;
  style?: StyleProp<ViewStyle> | ((state: { pressed: boolean }) => StyleProp<ViewStyle>);
};

const ignorePress = () => undefined;

export function Button({
  label,
  children,
  variant = 'primary',
  quiet = false,
  loading = false,
  loadingAccessibilityLabel = 'در حال بارگذاری',
  disabled = false,
  leadingIcon,
  accessibilityLabel,
  accessibilityState,
  onPress,
  style,
  ...pressableProps
}: ButtonProps) {
  const isDisabled = disabled || loading;
  const direction = useDirection();
  const row = getRowDirectionStyle(direction);
  const textDirection = useTextDirection(undefined, 'center');
  const isOutlined = quiet && variant === 'danger';
  const { label: labelColor, spinner } = isOutlined ? outlinedDanger : variantColors[variant];
  return (
    <Pressable
      {...pressableProps}
      accessible
      accessibilityRole="button"
      accessibilityLabel={label ?? accessibilityLabel}
      {...announcedState({ ...accessibilityState, selected: undefined, busy: loading, disabled: isDisabled })}
      {...announcedChoice(accessibilityState?.selected)}
      disabled={(disabled && !loading) || undefined}
      // While loading, `ignorePress` replaces `disabled`, which would take the keyboard focus away from the button.
      onPress={loading ? ignorePress : onPress}
      style={({ pressed }) => [
        styles.button,
        row,
        quiet && styles.quiet,
        isOutlined ? styles.outlinedDanger : styles[variant],
        pressed && !isDisabled && styles.pressed,
        isDisabled && styles.disabled,
        typeof style === 'function' ? style({ pressed }) : style,
      ]}
    >
      {/* Invisible but still rendered while loading, so that the button keeps its size. */}
      <View aria-hidden={loading} style={[styles.content, row, loading && styles.unseen]}>
        <Text style={[styles.label, quiet && styles.quietLabel, textDirection, { color: labelColor }]}>
          {withDirectionMark(children ?? label, direction)}
        </Text>
        {leadingIcon}
      </View>
      {loading && (
        <View style={[StyleSheet.absoluteFill, styles.spinner]}>
          <ActivityIndicator accessibilityLabel={loadingAccessibilityLabel} color={spinner} size="small" />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignItems: 'center',
    // Keeps the ends round in a large font. A larger radius would cut into multi-line labels.
    borderRadius: 36,
    justifyContent: 'center',
    // In a row of buttons a long label wraps instead of overflowing the row.
    maxWidth: '100%',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  primary: { backgroundColor: colors.aqua, borderColor: colors.aqua, borderWidth: 1 },
  secondary: { backgroundColor: colors.surfaceHighlight, borderColor: colors.lineStrong, borderWidth: 1 },
  ghost: { backgroundColor: 'transparent', borderColor: colors.line, borderWidth: 1 },
  danger: { backgroundColor: colors.danger, borderColor: colors.danger, borderWidth: 1 },
  outlinedDanger: { backgroundColor: 'transparent', borderColor: 'rgba(246,120,89,0.4)', borderWidth: 1 },
  pressed: { opacity: 0.86, transform: [{ scale: motion.pressedScale }] },
  disabled: { opacity: 0.48 },
  content: { alignItems: 'center', flexShrink: 1, gap: spacing[2], justifyContent: 'center' },
  unseen: { opacity: 0 },
  spinner: { alignItems: 'center', justifyContent: 'center' },
  label: {
    flexShrink: 1,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    fontWeight: typography.fontWeight.extraBold,
    lineHeight: 24,
  },
  quiet: { paddingHorizontal: spacing[3], paddingVertical: spacing[2] },
  quietLabel: { fontSize: typography.fontSize.sm, fontWeight: typography.fontWeight.bold, lineHeight: 22 },
});
