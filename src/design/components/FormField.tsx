import { type ReactNode, useRef } from 'react';
import { type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type Direction, getRowDirectionStyle } from '../text/direction';
import { useRefusal } from './firstRefusal';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';

type FormFieldProps = {
  label?: string;
  /** For an input that speaks the label itself: readers pass over the written one, and a press on it goes to the input. */
  onLabelPress?: () => void;
  /** Stands at the far end of the label's line, as a link or a short hint does. */
  labelEnd?: ReactNode;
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
  useRefusal(field, hasError);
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
        // The Tab key goes through them in this order, and a link beside the label isn't on the way to the input.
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
  // Without a layer of its own, Android would lay the label's line behind the whole page, where no finger reaches it.
  inputFirst: { flexDirection: 'column-reverse', gap: spacing[2], zIndex: 0 },
  labelLine: {
    alignContent: 'center',
    alignItems: 'center',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    // As high as a finger needs; to the eye the label stands like that of any other field.
    marginVertical: -spacing[3],
    minHeight: layout.minimumTouchTarget,
    // It reaches a little over the input, whose touches stay its own.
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
