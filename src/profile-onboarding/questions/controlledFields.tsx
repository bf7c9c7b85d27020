/*
 * Connects the design components to react-hook-form, so that a stage passes little more than
 * `control`, a field name and a label. The date, choice and toggle fields read and write through
 * `useController`, while the text field hands `control` and `name` on to `FormTextField`. Values
 * are converted where form and component differ: a multiple choice works with a list of strings,
 * but its field may hold strings, numbers, one comma-separated string, or null for no answer.
 */
import { type Control, type FieldPath, type FieldValues, useController } from 'react-hook-form';
import { ChoiceCells, FormField, FormTextField, PersianDatePicker, SwitchRow } from '@/design';
import { type ChoiceOption } from '@/design/components/choice';
import { type TextFieldProps } from '@/design/components/TextField';
import { normalizeOnboardingDigits } from './onboardingDigits';
import { BirthDatePicker } from './BirthDatePicker';

type FieldProps<Values extends FieldValues> = { control: Control<Values>; name: FieldPath<Values>; label: string };

type ControlledTextFieldProps<Values extends FieldValues> = FieldProps<Values> &
  Pick<TextFieldProps, 'hint' | 'keyboardType' | 'multiline' | 'onChangeText' | 'placeholder'> & {
    /** For numbers: turns the digits of any keyboard into Latin ones. */
    normalizeDigits?: boolean;
  };

export function ControlledTextField<Values extends FieldValues>({
  normalizeDigits = false,
  ...field
}: ControlledTextFieldProps<Values>) {
  // `normalizeDigits` sets both the direction, left to right for Latin digits, and the tidying of
  // the entry. It is taken out of `field`, so the rest can be spread here without passing it on.
  return (
    <FormTextField
      autoCapitalize="none"
      autoComplete={field.name === 'display_name' ? 'name' : undefined}
      numberOfLines={field.multiline ? 3 : 1}
      textDirection={normalizeDigits ? 'ltr' : 'rtl'}
      {...field}
      tidyEntry={normalizeDigits ? normalizeOnboardingDigits : undefined}
    />
  );
}

export function ControlledPersianDatePicker<Values extends FieldValues>({ control, name, label }: FieldProps<Values>) {
  const { field, fieldState } = useController({ control, name });
  // Both candidates are defined outside this function, so `Picker` stays the same component
  // between renders and keeps its state.
  const Picker = name === 'birth_date' ? BirthDatePicker : PersianDatePicker;
  return (
    <Picker
      accessibilityLabel={label}
      error={fieldState.error?.message}
      label={label}
      onChange={field.onChange}
      value={field.value ?? ''}
    />
  );
}

type ChoiceFieldProps<Values extends FieldValues> = FieldProps<Values> & { options: readonly ChoiceOption<string>[] };

export function ControlledChoice<Values extends FieldValues>({
  control,
  name,
  label,
  options,
  onChange,
}: ChoiceFieldProps<Values> & { onChange?: (value: string) => void }) {
  const { field, fieldState } = useController({ control, name });
  return (
    <FormField error={fieldState.error?.message} label={label}>
      <ChoiceCells
        accessibilityLabel={label}
        onChange={(value) => {
          // The form is updated before the caller's handler runs, so that handler can rely on the
          // new value and set the fields that depend on it.
          field.onChange(value);
          onChange?.(value);
        }}
        options={options}
        repeatable
        selectedValue={shownChoice(field.value, options)}
      />
    </FormField>
  );
}

/** A number above the last option selects the last option, which means "or more". */
function shownChoice(value: string, options: readonly ChoiceOption<string>[]): string {
  // If the last option is "6", a held "7" shows "6" as selected, while the form keeps "7" until a
  // press. For values that aren't numbers, `Number` gives NaN and the comparison is false, so they
  // are returned unchanged.
  const last = options.at(-1)?.value ?? '';
  return Number(value) > Number(last) ? last : value;
}

type ControlledMultiChoiceProps<Values extends FieldValues> = ChoiceFieldProps<Values> & {
  /** Adds an option for "none", with this label. */
  emptyLabel?: string;
  /**
   * Writes the answers back as numbers, as `preferred_weekdays` needs. The cells themselves work
   * with strings.
   */
  holdsNumbers?: boolean;
};

/**
 * Exists only among the options: `choose` removes it before writing, and the form holds an empty
 * answer instead.
 */
const NONE = '';

export function ControlledMultiChoice<Values extends FieldValues>({
  control,
  name,
  label,
  options,
  emptyLabel,
  holdsNumbers = false,
}: ControlledMultiChoiceProps<Values>) {
  const { field, fieldState } = useController({ control, name });
  const chosen = chosenAnswers(field.value);
  // Null is an unanswered question, not "none".
  const isNone = emptyLabel !== undefined && chosen?.length === 0;

  function choose(pressed: string[]) {
    // Pressing "none" discards the other answers. If "none" was already selected, `pressed` still
    // contains it beside the new answer, so ['', 'a'] must become ['a']. Without `!isNone`, the
    // member could never leave "none".
    const values = pressed.includes(NONE) && !isNone ? [] : pressed.filter((value) => value !== NONE);
    // The field keeps the format it has: a string gets the answers joined by commas, and anything
    // else, including null, gets an array.
    if (typeof field.value === 'string') field.onChange(values.join());
    else field.onChange(holdsNumbers ? values.map(Number) : values);
  }

  return (
    <FormField error={fieldState.error?.message} label={label}>
      <ChoiceCells
        accessibilityLabel={label}
        multiple
        onChange={choose}
        options={emptyLabel === undefined ? options : [...options, { value: NONE, label: emptyLabel }]}
        selectedValues={isNone ? [NONE] : (chosen ?? [])}
      />
    </FormField>
  );
}

/**
 * Brings the stored formats to one: "a,b" gives ['a', 'b'], and [0, 2] gives ['0', '2']. The
 * filter is needed because splitting an empty string gives [''], not an empty list. Null and other
 * types count as unanswered.
 */
function chosenAnswers(held: unknown): string[] | null {
  if (typeof held === 'string') return held.split(',').filter(Boolean);
  return Array.isArray(held) ? held.map(String) : null;
}

type ToggleFieldProps<Values extends FieldValues> = FieldProps<Values> & {
  /** Shows the state beside the switch, and the label above it. */
  namesState?: boolean;
};

export function ToggleField<Values extends FieldValues>({
  control,
  name,
  label,
  namesState,
}: ToggleFieldProps<Values>) {
  const { field } = useController({ control, name });
  // `Boolean` shows a field without a value as switched off.
  const toggle = { label, onValueChange: field.onChange, value: Boolean(field.value) };
  if (!namesState) return <SwitchRow {...toggle} />;
  return (
    <FormField label={label} onLabelPress={() => field.onChange(!toggle.value)}>
      <SwitchRow {...toggle} text={toggle.value ? 'فعال' : 'غیرفعال'} />
    </FormField>
  );
}
