import { useState } from 'react';
import { Outcome } from '@/design';
import { AddFoodSheet, emptyForm } from './AddFoodSheet';
import { AmberButton } from './AmberButton';

/** Adds a food to the catalogue. A new `search` number hides the success message. */
export function AddFood({ search }: { search: number }) {
  const [isOpen, setIsOpen] = useState(false);
  // Stored outside the sheet, so that a tap on the backdrop doesn't clear the form.
  const [form, setForm] = useState(emptyForm);
  /** The food named in the success message, until the next search or until the sheet opens again. */
  const [added, setAdded] = useState<{ name: string; search: number } | null>(null);

  function open() {
    setAdded(null);
    setIsOpen(true);
  }

  return (
    <>
      <AmberButton isFilled label="+ افزودن ماده غذایی" onPress={open} />
      <Outcome compact message={added?.search === search && `«${added.name}» به کاتالوگ اضافه شد.`} variant="success" />
      {isOpen && (
        <AddFoodSheet
          form={form}
          onAdded={(name) => setAdded({ name, search })}
          onChange={setForm}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}
