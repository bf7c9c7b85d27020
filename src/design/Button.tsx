import { type ReactNode } from 'react';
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
import { announcedState } from './announcedState';
import { RTL_CENTER_TEXT, RTL_ROW } from './direction';
import { korvantaTokens } from './tokens';

const { colors, layout, motion, radii, spacing, typography } = korvantaTokens;

const variantColors = {
  primary: { label: colors.canvas, spinner: colors.canvas },
  secondary: { label: colors.mist, spinner: colors.aqua },
  ghost: { label: colors.mist, spinner: colors.aqua },
  danger: { label: colors.canvas, spinner: colors.canvas },
};

type ButtonProps = Omit<PressableProps, 'children' | 'disabled' | 'style'> & {
  label?: string;
  /** Takes the label's place on the button; the button is still announced by its label. */
  children?: ReactNode;
  variant?: keyof typeof variantColors;
  /** Shows a spinner in the label's place, at the same size, and takes no presses. */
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
  return (
    <Pressable
      {...pressableProps}
      accessible
      accessibilityRole="button"
      accessibilityLabel={label ?? accessibilityLabel}
      {...announcedState({ ...accessibilityState, busy: loading, disabled: isDisabled })}
      disabled={disabled || undefined}
      // A disabled element loses the keyboard's focus for good; a busy one is soon wanted again.
      onPress={loading ? ignorePress : onPress}
      style={({ pressed }) => [
        styles.button,
        styles[variant],
        pressed && !isDisabled && styles.pressed,
        isDisabled && styles.disabled,
        typeof style === 'function' ? style({ pressed }) : style,
      ]}
    >
      {/* While busy the content keeps its place unseen, so that nothing around the button moves. */}
      <View aria-hidden={loading} style={[styles.content, loading && styles.unseen]}>
        <Text style={[styles.label, { color: variantColors[variant].label }]}>{children ?? label}</Text>
        {leadingIcon}
      </View>
      {loading && (
        <View style={[StyleSheet.absoluteFill, styles.spinner]}>
          <ActivityIndicator
            accessibilityLabel={loadingAccessibilityLabel}
            color={variantColors[variant].spinner}
            size="small"
          />
        </View>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    ...RTL_ROW,
    alignItems: 'center',
    borderRadius: radii.pill,
    justifyContent: 'center',
    // In a line of buttons a long label wraps; it does not run out of the line.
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
  pressed: { opacity: 0.86, transform: [{ scale: motion.pressedScale }] },
  disabled: { opacity: 0.48 },
  content: { ...RTL_ROW, alignItems: 'center', flexShrink: 1, gap: spacing[2], justifyContent: 'center' },
  unseen: { opacity: 0 },
  spinner: { alignItems: 'center', justifyContent: 'center' },
  label: {
    ...RTL_CENTER_TEXT,
    flexShrink: 1,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    fontWeight: typography.fontWeight.extraBold,
    lineHeight: 24,
  },
});
