import { useState } from 'react';
import { TextField } from '@/design';

type NumberFieldProps = {
  label: string;
  value: number | null;
  editable: boolean;
  /** What a text makes of the value. */
  read: (text: string) => number;
  onChange: (value: number) => void;
};

/** Shows what is being typed, and what has become of it once the field is left. */
export function NumberField({ label, value, editable, read, onChange }: NumberFieldProps) {
  const [typed, setTyped] = useState<{ text: string; value: number } | null>(null);
  // On the phone a press elsewhere leaves the focus here, and may put another exercise in this place.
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
