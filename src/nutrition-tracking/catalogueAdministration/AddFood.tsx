import { useState } from 'react';
import { Outcome } from '@/design';
import { AddFoodSheet } from './AddFoodSheet';
import { AmberButton } from './AmberButton';

/** The way to a new food of the catalogue. */
export function AddFood() {
  const [isOpen, setIsOpen] = useState(false);
  /** Its name: the list may stand at another search or page. */
  const [added, setAdded] = useState<string | null>(null);

  function open() {
    setAdded(null);
    setIsOpen(true);
  }

  return (
    <>
      <AmberButton isFilled label="+ افزودن ماده غذایی" onPress={open} />
      <Outcome compact message={added && `«${added}» به کاتالوگ اضافه شد.`} variant="success" />
      {isOpen && <AddFoodSheet onAdded={setAdded} onClose={() => setIsOpen(false)} />}
    </>
  );
}
