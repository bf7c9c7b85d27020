import { type ReactNode, type Ref, useId, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps, type TextStyle, useWindowDimensions } from 'react-native';
import { type Direction, RTL_TEXT, type TextDirection } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { korvantaTokens } from '../tokens';
import { FormField } from './FormField';

export type TextFieldProps = TextInputProps & {
  label?: string;
  /** At the end of the label's row, such as a link or a short hint. */
  labelEnd?: ReactNode;
  /** Shown below the input while there is no error. */
  hint?: string;
  error?: string | null;
  required?: boolean;
  /**
   * By default Latin entries, such as passwords, numbers, e-mail and web addresses, run left to right. Other text
   * follows the page.
   */
  textDirection?: TextDirection;
  labelDirection?: Direction;
  /** Initial height of a multiline field, in lines; it grows with its text. */
  numberOfLines?: number;
  ref?: Ref<TextInput>;
};

export function TextField({
  label,
  labelEnd,
  hint,
  error,
  required = false,
  textDirection,
  labelDirection,
  style,
  accessibilityLabel,
  accessibilityHint,
  numberOfLines = 1,
  onFocus,
  onBlur,
  ref,
  ...inputProps
}: TextFieldProps) {
  const [isFocused, setIsFocused] = useState(false);
  const statusID = useId();
  const pageDirection = useDirection();
  const direction = textDirection ?? (isLatinEntry(inputProps) ? 'ltr' : pageDirection);
  const givenDirection = useTextDirection(direction === 'auto' ? pageDirection : direction);
  const input = useRef<TextInput>(null);
  useImperativeHandle(ref, () => input.current!);
  const lineHeight = LINE_HEIGHT * useWindowDimensions().fontScale;
  return (
    <FormField
      description={hint}
      direction={labelDirection}
      error={error}
      label={label}
      labelEnd={labelEnd}
      onLabelPress={() => input.current?.focus()}
      required={required}
      statusID={statusID}
    >
      <TextInput
        // Keeps the phone's keyboard from beginning a password with a capital letter, which the user couldn't see.
        autoCapitalize={inputProps.secureTextEntry ? 'none' : undefined}
        placeholderTextColor={colors.muted}
        {...inputProps}
        // Browsers have no accessibility hints; there `aria-describedby` points to the text below the field.
        accessibilityHint={error ?? accessibilityHint}
        aria-describedby={statusID}
        aria-invalid={Boolean(error)}
        aria-required={required}
        accessibilityLabel={accessibilityLabel ?? label}
        ref={input}
        onBlur={(event) => {
          setIsFocused(false);
          onBlur?.(event);
        }}
        onFocus={(event) => {
          setIsFocused(true);
          onFocus?.(event);
        }}
        style={[
          styles.input,
          inputProps.multiline && {
            minHeight: numberOfLines * lineHeight + 2 * spacing[3] + 2,
            textAlignVertical: 'top',
          },
          isFocused && styles.focusedInput,
          inputProps.editable === false && styles.lockedInput,
          error ? styles.invalidInput : null,
          direction === 'auto' ? ownDirection : [givenDirection, everyLine],
          style,
        ]}
      />
    </FormField>
  );
}

const latinKeyboards = new Set<TextInputProps['keyboardType']>([
  'ascii-capable',
  'decimal-pad',
  'email-address',
  'number-pad',
  'numeric',
  'phone-pad',
  'url',
]);

const latinInputModes = new Set<TextInputProps['inputMode']>(['decimal', 'email', 'numeric', 'tel', 'url']);

function isLatinEntry({ secureTextEntry, keyboardType, inputMode }: TextInputProps) {
  return secureTextEntry || latinKeyboards.has(keyboardType) || latinInputModes.has(inputMode);
}

// For `textDirection="auto"`: the first letter sets the direction of the text. CSS calls that "plaintext".
const ownDirection = { textAlign: undefined, unicodeBidi: 'plaintext', writingDirection: 'auto' } as TextStyle;

// Without this, browsers choose the direction of each line by its first letter.
const everyLine = { unicodeBidi: 'isolate' } as TextStyle;

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/** In points, for the body font at the font size of an input. */
const LINE_HEIGHT = 25;

const styles = StyleSheet.create({
  input: {
    ...RTL_TEXT,
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    color: colors.ink,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.body,
    minHeight: layout.minimumTouchTarget,
    // Focus colours the border; the outline makes it thicker without changing the layout.
    outlineOffset: 0,
    outlineStyle: 'solid',
    outlineWidth: 0,
    paddingHorizontal: spacing[4],
    paddingVertical: spacing[3],
  },
  focusedInput: { borderColor: colors.aqua, outlineColor: colors.aqua, outlineWidth: 1 },
  lockedInput: { opacity: 0.58 },
  invalidInput: { borderColor: colors.danger, outlineColor: colors.danger },
});
