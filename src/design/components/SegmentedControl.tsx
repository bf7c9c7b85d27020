import { ActivityIndicator, Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { type Direction } from '../text/direction';
import { useDirection, useTextDirection } from '../text/pageDirection';
import { textStyles } from '../text/textStyles';
import { korvantaTokens } from '../tokens';
import { choice } from './choice';
import { CellRows } from './CellRows';

export type SegmentedOption<Value extends string = string> = { label: string; value: Value };

type SegmentedControlProps<Value extends string> = {
  options: readonly SegmentedOption<Value>[];
  selectedValue: Value | null | undefined;
  onChange: (value: Value) => void;
  /**
   * For options that submit or navigate at once. Renders buttons, because arrow keys would press each radio they reach.
   */
  actsAtOnce?: boolean;
  accessibilityLabel?: string;
  direction?: Direction;
  disabled?: boolean;
  /** Shows a spinner in the selected option and ignores presses. */
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/** Switches what is shown below it, such as the period or section. For answers that are saved use `ChoiceCells`. */
export function SegmentedControl<Value extends string>({
  options,
  selectedValue,
  onChange,
  actsAtOnce,
  accessibilityLabel,
  direction,
  disabled = false,
  loading = false,
  style,
  testID = 'segmented-control',
}: SegmentedControlProps<Value>) {
  const isDisabled = disabled || loading;
  const { group, option, isSelected } = choice({
    options,
    selectedValue,
    onChange,
    actsAtOnce,
    accessibilityLabel,
    disabled: isDisabled,
    testID,
  });
  const textDirection = useTextDirection(direction, 'center');
  // Border plus padding of an option. It is smaller for more than two options, so that they fit on narrow phones.
  const inset = spacing[options.length > 2 ? 1 : 3];
  return (
    <View {...group} style={[styles.control, { direction: useDirection(direction) }, style]}>
      <CellRows
        columns={options.length}
        direction={direction}
        fontSize={typography.fontSize.sm}
        gap={spacing[1]}
        inset={inset}
        texts={options.map(({ label }) => label)}
        cells={options.map((each) => (
          <Pressable
            key={each.value}
            {...option(each)}
            aria-busy={loading}
            style={({ pressed }) => [
              styles.option,
              { paddingHorizontal: inset - 1 },
              isSelected(each.value) && styles.selectedOption,
              pressed && styles.pressedOption,
              isDisabled && styles.disabledOption,
            ]}
          >
            <View style={styles.content}>
              <Text
                style={[
                  textStyles.mutedText,
                  styles.label,
                  textDirection,
                  isSelected(each.value) && styles.selectedLabel,
                ]}
              >
                {each.label}
              </Text>
              {loading && isSelected(each.value) && (
                <ActivityIndicator
                  accessibilityLabel="در حال بارگذاری"
                  color={colors.aqua}
                  size={spacing[3]}
                  style={styles.spinner}
                />
              )}
            </View>
          </Pressable>
        ))}
      />
    </View>
  );
}

const { colors, layout, radii, spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  control: { borderRadius: radii.medium, overflow: 'hidden', width: '100%' },
  option: {
    alignItems: 'center',
    backgroundColor: colors.surface,
    borderColor: colors.line,
    borderRadius: radii.medium,
    borderWidth: 1,
    flexGrow: 1,
    justifyContent: 'center',
    minHeight: layout.minimumTouchTarget,
    minWidth: layout.minimumTouchTarget,
    // The control clips its overflow, so the focus ring lies inside the option.
    outlineOffset: -2,
    paddingVertical: spacing[2],
  },
  selectedOption: { backgroundColor: colors.surfaceInteractive, borderColor: colors.aqua },
  pressedOption: { backgroundColor: colors.surfaceInteractive },
  disabledOption: { opacity: 0.52 },
  content: { flexShrink: 1 },
  // Lies over the option's padding beside the label, so that the label doesn't move.
  spinner: { bottom: 0, marginStart: spacing[1], position: 'absolute', start: '100%', top: 0 },
  label: {
    fontWeight: typography.fontWeight.bold,
  },
  selectedLabel: { color: colors.aqua },
});
