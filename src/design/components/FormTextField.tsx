import { type Control, type FieldPath, type FieldValues, type RegisterOptions, useController } from 'react-hook-form';
import { TextField, type TextFieldProps } from './TextField';

type FormTextFieldProps<Values extends FieldValues> = Omit<TextFieldProps, 'value' | 'error'> & {
  control: Control<Values>;
  name: FieldPath<Values>;
  rules?: RegisterOptions<Values, FieldPath<Values>>;
  /** Makes of a typed or pasted text what the field shall hold. */
  tidyEntry?: (entry: string) => string;
};

/** A text field whose value and message belong to a form. */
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
