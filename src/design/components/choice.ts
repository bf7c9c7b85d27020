import { type StyleProp, type ViewStyle } from 'react-native';
import { announcedChoice, announcedState } from '../accessibility/announcedState';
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
      /** Also calls `onChange` when the selected option is pressed again. */
      repeatable?: boolean;
      /**
       * For options that submit or navigate at once. Renders buttons, because arrow keys would press each radio they
       * reach.
       */
      actsAtOnce?: boolean;
    }
  | { multiple: true; selectedValues: readonly Value[]; onChange: (values: Value[]) => void }
);

/** Props of a controlled choice: one answer, or with `multiple` any number of them. */
export type ChoiceProps<
  Value extends string | number,
  Option extends ChoiceOption<Value> = ChoiceOption<Value>,
> = ChoiceGroup<Value, Option> & {
  /** The question. */
  accessibilityLabel: string;
};

/** Returns the press and accessibility props of a group of choices and of each option in it. */
export function choice<Value extends string | number>(props: ChoiceGroup<Value>) {
  const { options, accessibilityLabel, disabled = false, testID } = props;
  const isSelected = (value: Value) =>
    props.multiple ? props.selectedValues.includes(value) : value === props.selectedValue;
  const hasButtons = !props.multiple && props.actsAtOnce;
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

  function heardAs(value: Value) {
    const checked = isSelected(value);
    if (props.multiple) return { accessibilityRole: 'checkbox', ...announcedState({ checked, disabled }) } as const;
    const state = announcedState({ disabled });
    if (hasButtons) return { accessibilityRole: 'button', ...state, ...announcedChoice(checked) } as const;
    const isTabStop = !disabled && value === tabStop?.value;
    return { accessibilityRole: 'radio', ...state, ...radioKeys(checked, isTabStop) } as const;
  }

  return {
    group: {
      accessibilityLabel,
      testID,
      ...(props.multiple || hasButtons
        ? { role: 'group' as const }
        : { accessibilityRole: 'radiogroup' as const, ...radioGroupKeys }),
    },
    option: ({ value, label }: ChoiceOption<Value>) => ({
      accessibilityLabel: label,
      disabled,
      onPress: () => press(value),
      ...heardAs(value),
    }),
    isSelected,
  };
}
