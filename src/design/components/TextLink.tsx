import { Pressable, type PressableProps, type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { announcedState } from '../accessibility/announcedState';
import { useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';

type TextLinkProps = Omit<PressableProps, 'children' | 'disabled' | 'style'> & {
  label: string;
  disabled?: boolean;
  /** For a link beside a field's label, and for a minor action such as sending a new code. */
  small?: boolean;
  textStyle?: StyleProp<TextStyle>;
};

/** A button that looks like a link. In the router's `Link` with `asChild`, it becomes a real link with an address. */
export function TextLink({ label, disabled = false, small = false, textStyle, ...pressableProps }: TextLinkProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...pressableProps}
      {...announcedState({ disabled })}
      disabled={disabled}
      style={({ pressed }) => [styles.link, pressed && styles.pressed, disabled && styles.disabled]}
    >
      <Text style={[styles.label, small && styles.smallLabel, useTextDirection(undefined, 'center'), textStyle]}>
        {label}
      </Text>
    </Pressable>
  );
}

const { colors, layout, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  link: {
    borderRadius: korvantaTokens.radii.small,
    justifyContent: 'center',
    // Aligns the text, not the touch target, with the content above and below.
    marginHorizontal: -spacing[2],
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
    paddingHorizontal: spacing[2],
  },
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.5 },
  label: {
    color: colors.aqua,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    fontWeight: typography.fontWeight.bold,
    lineHeight: 24,
  },
  smallLabel: { fontSize: typography.fontSize.xs, lineHeight: 20 },
});
