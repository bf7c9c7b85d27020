import { type Control, type FieldPath, type FieldValues, type RegisterOptions, useController } from 'react-hook-form';
import { TextField, type TextFieldProps } from './TextField';

type FormTextFieldProps<Values extends FieldValues> = Omit<TextFieldProps, 'value' | 'error'> & {
  control: Control<Values>;
  name: FieldPath<Values>;
  rules?: RegisterOptions<Values, FieldPath<Values>>;
  /** Converts typed or pasted text to the value that the field stores. */
  tidyEntry?: (entry: string) => string;
};

/** A `TextField` whose value and error come from a React Hook Form `control`. */
export function FormTextField<Values extends FieldValues>({
  control,
  name,
  rules,
  tidyEntry = (entry) => entry,
  onChangeText,
  ...textFieldProps
}: FormTextFieldProps<Values>) {
  const {
    field: { ref, value, onBlur, onChange },
    fieldState,
  } = useController({ control, name, rules });
  return (
    <TextField
      {...textFieldProps}
      error={fieldState.error?.message}
      onBlur={onBlur}
      onChangeText={(entry) => {
        const text = tidyEntry(entry);
        onChange(text);
        onChangeText?.(text);
      }}
      ref={ref}
      value={value}
    />
  );
}
