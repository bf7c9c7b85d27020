import { useState } from 'react';
import { TextField } from '@/design';

type NumberFieldProps = {
  label: string;
  value: number | null;
  editable: boolean;
  onChangeText: (text: string) => void;
};

/** Shows what is being typed, and what has become of it once the field is left. */
export function NumberField({ label, value, editable, onChangeText }: NumberFieldProps) {
  const [typed, setTyped] = useState<string | null>(null);
  return (
    <TextField
      editable={editable}
      keyboardType="number-pad"
      label={label}
      onBlur={() => setTyped(null)}
      onChangeText={(text) => {
        setTyped(text);
        onChangeText(text);
      }}
      value={typed ?? String(value ?? '')}
    />
  );
}
