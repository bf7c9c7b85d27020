import { useState } from 'react';
import { Outcome } from '@/design';
import { AddFoodSheet, emptyForm } from './AddFoodSheet';
import { AmberButton } from './AmberButton';

/** The way to a new food of the catalogue; `search` tells one search of the list from the next. */
export function AddFood({ search }: { search: number }) {
  const [isOpen, setIsOpen] = useState(false);
  // A tap beside the sheet closes it, and eleven fields are long to type.
  const [form, setForm] = useState(emptyForm);
  /** The list may stand at another search or page than the food's. */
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
