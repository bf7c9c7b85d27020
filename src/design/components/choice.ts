import { type StyleProp, type ViewStyle } from 'react-native';
import { announcedState } from '../accessibility/announcedState';
import { radioGroupKeys, radioKeys } from '../accessibility/radioKeys';

export type ChoiceOption<Value extends string | number> = { value: Value; label: string };

type ChoiceGroup<Value extends string | number, Option extends ChoiceOption<Value> = ChoiceOption<Value>> = {
  options: readonly Option[];
  accessibilityLabel?: string;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
} & (
  | {
      multiple?: false;
      selectedValue: Value | null | undefined;
      onChange: (value: Value) => void;
      /** Hears of a press on the chosen one too, where that means something. */
      repeatable?: boolean;
    }
  | { multiple: true; selectedValues: readonly Value[]; onChange: (values: Value[]) => void }
);

/** One answer, or with `multiple` any number of them. The owner holds what is chosen. */
export type ChoiceProps<
  Value extends string | number,
  Option extends ChoiceOption<Value> = ChoiceOption<Value>,
> = ChoiceGroup<Value, Option> & {
  /** The question. */
  accessibilityLabel: string;
};

/** What a group of choices and each of them needs to be pressed, and to be heard as what it is. */
export function choice<Value extends string | number>(props: ChoiceGroup<Value>) {
  const { options, accessibilityLabel, disabled = false, testID } = props;
  const isSelected = (value: Value) =>
    props.multiple ? props.selectedValues.includes(value) : value === props.selectedValue;
  const tabStop = options.find(({ value }) => isSelected(value)) ?? options[0];

  function press(value: Value) {
    if (!props.multiple) {
      if (props.repeatable || !isSelected(value)) props.onChange(value);
    } else if (isSelected(value)) {
      props.onChange(props.selectedValues.filter((selected) => selected !== value));
    } else {
      props.onChange([...props.selectedValues, value]);
    }
  }

  return {
    group: {
      accessibilityLabel,
      testID,
      ...(props.multiple
        ? { role: 'group' as const }
        : { accessibilityRole: 'radiogroup' as const, ...radioGroupKeys }),
    },
    option: ({ value, label }: ChoiceOption<Value>) => ({
      accessibilityLabel: label,
      disabled,
      onPress: () => press(value),
      ...(props.multiple
        ? { accessibilityRole: 'checkbox' as const, ...announcedState({ checked: isSelected(value), disabled }) }
        : {
            accessibilityRole: 'radio' as const,
            ...announcedState({ disabled }),
            ...radioKeys(isSelected(value), !disabled && value === tabStop?.value),
          }),
    }),
    isSelected,
  };
}
