import { useState } from 'react';
import { TextField } from '@/design';

type NumberFieldProps = {
  label: string;
  value: number | null;
  editable: boolean;
  /** Parses the typed text. */
  read: (text: string) => number;
  onChange: (value: number) => void;
};

/** Shows the text while it is being typed, and the resulting value after the blur. */
export function NumberField({ label, value, editable, read, onChange }: NumberFieldProps) {
  const [typed, setTyped] = useState<{ text: string; value: number } | null>(null);
  // When an exercise is removed, its field is reused for the next exercise. Phones don't blur the field then, so this
  // check hides the text typed for the removed exercise.
  const isOfThisValue = typed !== null && typed.value === value;
  return (
    <TextField
      editable={editable}
      keyboardType="number-pad"
      label={label}
      onBlur={() => setTyped(null)}
      onChangeText={(text) => {
        const next = read(text);
        setTyped({ text, value: next });
        onChange(next);
      }}
      value={isOfThisValue ? typed.text : String(value ?? '')}
    />
  );
}
