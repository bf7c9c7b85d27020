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
  /** Takes the label's place on the button; the button is still announced by its label. */
  children?: ReactNode;
  variant?: keyof typeof variantColors;
  /** For what repeats in every row: a smaller label, and a "danger" that is coral by its letters and edge alone. */
  quiet?: boolean;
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
      // A disabled element loses the keyboard's focus for good; a busy one is soon wanted again.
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
      {/* While busy the content keeps its place unseen, so that nothing around the button moves. */}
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
    // Half as high as a line of the largest letters: round ends, and room for the words of a label that wraps.
    borderRadius: 36,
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
