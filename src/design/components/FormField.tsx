import { type ReactNode, useRef } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type Direction, getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';
import { useInvalidField } from './invalidFields';

type FormFieldProps = {
  label?: string;
  /** Handles presses on the label. Screen readers then skip the label, so the input needs an accessibility label. */
  onLabelPress?: () => void;
  /** At the end of the label's row, such as a link or a short hint. */
  labelEnd?: ReactNode;
  required?: boolean;
  /** Shown below the input while there is no error. */
  description?: string;
  /** Shown instead of the description. With an empty string, there is no text below the input. */
  error?: string | null;
  direction?: Direction;
  style?: StyleProp<ViewStyle>;
  /** The input. */
  children?: ReactNode;
  /** `nativeID` of the text below the input, for the input's `aria-describedby`. */
  statusID?: string;
};

export function FormField({
  label,
  onLabelPress,
  labelEnd,
  required = false,
  description,
  error,
  direction: ownDirection,
  style,
  children,
  statusID,
}: FormFieldProps) {
  const direction = useDirection(ownDirection);
  const textDirection = useTextDirection(ownDirection);
  const hasError = error != null;
  const field = useRef<View>(null);
  useInvalidField(field, hasError);
  const status = hasError ? error : description;
  const writtenLabel = label ? (
    <Text
      aria-hidden={onLabelPress && true}
      onPress={onLabelPress}
      style={[styles.label, textDirection]}
      suppressHighlighting
    >
      {label}
      {required && <Text style={styles.requiredMark}> *</Text>}
    </Text>
  ) : null;
  return (
    <View ref={field} style={[styles.field, { direction }, style]}>
      {labelEnd ? (
        // In this order, the Tab key reaches the input before the link beside its label.
        <View style={styles.inputFirst}>
          {children}
          <View style={[styles.labelLine, getRowDirectionStyle(direction)]}>
            {writtenLabel}
            {labelEnd}
          </View>
        </View>
      ) : (
        <>
          {writtenLabel}
          {children}
        </>
      )}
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

const { colors, layout, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  field: { gap: spacing[2] },
  // Without `zIndex: 0`, the label's row would lie behind the page on Android and couldn't be pressed.
  inputFirst: { flexDirection: 'column-reverse', gap: spacing[2], zIndex: 0 },
  labelLine: {
    alignContent: 'center',
    alignItems: 'center',
    columnGap: spacing[2],
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    // Compensates for `minHeight`, so that a `labelEnd` doesn't move the label away from the input.
    marginVertical: -spacing[3],
    minHeight: layout.minimumTouchTarget,
    // The row overlaps the input a little; touches there belong to the input.
    zIndex: -1,
  },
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
