import { type ReactNode, useRef } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type Direction, getRowDirectionStyle } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';
import { useInvalidField } from './invalidFields';

type FormFieldProps = {
  label?: string;
  /** For an input with its own accessibility label: hides this one from screen readers and handles presses on it. */
  onLabelPress?: () => void;
  /** At the end of the label's row, such as a link or a short hint. */
  labelEnd?: ReactNode;
  required?: boolean;
  /** Shown below the input while there is no error. */
  description?: string;
  /** Replaces the description; with an empty string neither is shown. */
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
        // The Tab key follows this order: the input comes before the link beside its label.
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
  // `zIndex` creates a stacking context; without it, Android would put the label's row behind the page, out of reach.
  inputFirst: { flexDirection: 'column-reverse', gap: spacing[2], zIndex: 0 },
  labelLine: {
    alignContent: 'center',
    alignItems: 'center',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    // As high as a touch target; the negative margin keeps the label where it is in every other field.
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
