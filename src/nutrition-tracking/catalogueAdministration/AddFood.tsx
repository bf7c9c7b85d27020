import { useState } from 'react';
import { Outcome } from '@/design';
import { AddFoodSheet, emptyForm } from './AddFoodSheet';
import { AmberButton } from './AmberButton';

/** The button and the sheet to add a food to the catalogue; `search` is the number of the list's current search. */
export function AddFood({ search }: { search: number }) {
  const [isOpen, setIsOpen] = useState(false);
  // Outlives the sheet: a tap on the backdrop closes it, and eleven fields take long to type.
  const [form, setForm] = useState(emptyForm);
  /** Confirms the new food by name, because the list may show another search or page. */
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
