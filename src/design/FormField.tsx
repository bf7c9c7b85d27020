import { type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type Direction, getTextDirectionStyle } from './direction';
import { korvantaTokens } from './tokens';

type FormFieldProps = {
  label?: string;
  required?: boolean;
  /** Stands below the input as long as there is no error. */
  description?: string;
  /** Takes the description's place; an empty text leaves that place empty. */
  error?: string | null;
  direction?: Direction;
  style?: StyleProp<ViewStyle>;
  /** The input. */
  children?: ReactNode;
  /** Names the text below the input, so that the input can be described by it. */
  statusID?: string;
};

export function FormField({
  label,
  required = false,
  description,
  error,
  direction = 'rtl',
  style,
  children,
  statusID,
}: FormFieldProps) {
  const textDirection = getTextDirectionStyle(direction);
  const hasError = error != null;
  const status = hasError ? error : description;
  return (
    <View style={[styles.field, { direction }, style]}>
      {label ? (
        <Text style={[styles.label, textDirection]}>
          {label}
          {required && <Text style={styles.requiredMark}> *</Text>}
        </Text>
      ) : null}
      {children}
      {status ? (
        <Text
          accessibilityLiveRegion={hasError ? 'polite' : 'none'}
          nativeID={statusID}
          style={[styles.status, textDirection, hasError && styles.error]}
        >
          {status}
        </Text>
      ) : null}
    </View>
  );
}

const { colors, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  field: { gap: spacing[2] },
  label: {
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    fontWeight: typography.fontWeight.medium,
  },
  requiredMark: { color: colors.coral },
  status: {
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.xs,
    lineHeight: 18,
  },
  error: { color: colors.danger },
});
