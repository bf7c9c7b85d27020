/*
 * Offers a row of equally wide options of which one is chosen, built as a radio group for screen
 * readers and the keyboard. The owner holds the choice: a press reports the new value through
 * `onChange`, and the highlight moves once `selectedValue` comes back changed. Loading and
 * disabling both block presses, but loading also marks the chosen option with a spinner.
 */
import { ActivityIndicator, Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { announcedState } from './announcedState';
import { type Direction, getRowDirectionStyle, getTextDirectionStyle } from './direction';
import { radioGroupKeys, radioKeys } from './radioKeys';
import { korvantaTokens } from './tokens';

/**
 * `value` is the React key and what the selection is compared with, so it must be unique among the
 * options.
 */
export type SegmentedOption<Value extends string = string> = { label: string; value: Value };

type SegmentedControlProps<Value extends string> = {
  options: readonly SegmentedOption<Value>[];
  /**
   * Null, undefined or a value that no option has leaves every option unselected.
   */
  selectedValue: Value | null | undefined;
  /**
   * Not called for a press on the option already chosen.
   */
  onChange: (value: Value) => void;
  accessibilityLabel?: string;
  direction?: Direction;
  disabled?: boolean;
  /** Shows a spinner beside the chosen option and takes no presses. */
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

export function SegmentedControl<Value extends string>({
  options,
  selectedValue,
  onChange,
  accessibilityLabel,
  direction = 'rtl',
  disabled = false,
  loading = false,
  style,
  testID = 'segmented-control',
}: SegmentedControlProps<Value>) {
  // `loading` counts as disabled everywhere below, so it dims the options too.
  const isDisabled = disabled || loading;
  // One option takes the keyboard focus for the group: the chosen one, else the first. With
  // options `a`, `b`, `c` and `b` chosen it is `b`; with nothing chosen, `a`. An empty list gives
  // undefined, which is why it is read with `?.` below.
  const tabStop = options.find(({ value }) => value === selectedValue) ?? options[0];
  return (
    <View
      accessibilityLabel={accessibilityLabel}
      accessibilityRole="radiogroup"
      style={[styles.control, getRowDirectionStyle(direction), style]}
      testID={testID}
      {...radioGroupKeys}
    >
      {options.map(({ label, value }) => {
        const isSelected = value === selectedValue;
        // While disabled, no option is passed to `radioKeys` as the tab stop. The busy state is
        // announced on all options, but the spinner needs a chosen one: loading with nothing
        // selected shows none.
        return (
          <Pressable
            key={value}
            accessibilityLabel={label}
            accessibilityRole="radio"
            {...announcedState({ busy: loading, disabled: isDisabled })}
            {...radioKeys(isSelected, !isDisabled && value === tabStop?.value)}
            disabled={isDisabled}
            onPress={() => {
              if (!isSelected) onChange(value);
            }}
            style={({ pressed }) => [
              styles.option,
              getRowDirectionStyle(direction),
              isSelected && styles.selectedOption,
              pressed && styles.pressedOption,
              isDisabled && styles.disabledOption,
            ]}
          >
            <View style={styles.content}>
              <Text
                style={[styles.label, getTextDirectionStyle(direction, 'center'), isSelected && styles.selectedLabel]}
              >
                {label}
              </Text>
              {loading && isSelected && (
                <ActivityIndicator
                  accessibilityLabel="در حال بارگذاری"
                  color={colors.aqua}
                  size={spacing[3]}
                  style={styles.spinner}
                />
              )}
            </View>
          </Pressable>
        );
      })}
    </View>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

/**
 * The pressed style follows the selected one and sets only the background, so a chosen option
 * keeps its aqua border while pressed.
 */
const styles = StyleSheet.create({
  control: { borderRadius: radii.medium, gap: spacing[1], overflow: 'hidden', width: '100%' },
  option: {
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    flex: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
    // The control clips what reaches over its corners, the focus ring too.
    outlineOffset: -2,
    paddingHorizontal: spacing[3],
    paddingVertical: spacing[2],
  },
  selectedOption: { backgroundColor: colors.surfaceInteractive, borderColor: colors.aqua },
  pressedOption: { backgroundColor: colors.surfaceInteractive },
  disabledOption: { opacity: 0.52 },
  content: { flexShrink: 1 },
  // Beside the label, at most over the option's inset, so that the label keeps its place.
  spinner: { bottom: 0, marginStart: spacing[1], position: 'absolute', start: '100%', top: 0 },
  label: {
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.sm,
    fontWeight: typography.fontWeight.bold,
  },
  selectedLabel: { color: colors.aqua },
});
