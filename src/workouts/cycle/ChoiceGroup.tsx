/*
 * Draws a question above its selectable answers by adapting the props to the design system's
 * `ChoiceCells`. It keeps no selection of its own: the caller passes `selected` and updates it in
 * `onSelect`.
 */
import { StyleSheet, Text, View } from 'react-native';
import { ChoiceCells } from '@/design';
import { textStyles } from '@/design/text/textStyles';
import { korvantaTokens } from '@/design/tokens';

/**
 * Values are strings, so callers convert other types, as the weekly check-in does with its session
 * counts.
 */
export type Choice<Value extends string = string> = {
  label: string;
  value: Value;
  description?: string;
};

type ChoiceGroupProps<Value extends string> = {
  label: string;
  options: readonly Choice<Value>[];
  selected: Value | null;
  onSelect: (value: Value) => void;
  disabled?: boolean;
  actsAtOnce?: boolean;
  columns?: 1 | 2 | 3;
};

/** A question (its `label`) with the possible answers. */
export function ChoiceGroup<Value extends string>({
  label,
  options,
  selected,
  onSelect,
  ...cells
}: ChoiceGroupProps<Value>) {
  // The label is also passed on for accessibility, and `description` is renamed to the `note` that
  // the cells expect.
  return (
    <View style={styles.group}>
      <Text style={[textStyles.text, styles.question]}>{label}</Text>
      <ChoiceCells
        {...cells}
        accessibilityLabel={label}
        onChange={onSelect}
        options={options.map(({ description, ...option }) => ({ ...option, note: description }))}
        selectedValue={selected}
      />
    </View>
  );
}

const { spacing, typography } = korvantaTokens;

const styles = StyleSheet.create({
  group: { gap: spacing[2] },
  question: { fontWeight: typography.fontWeight.bold },
});
