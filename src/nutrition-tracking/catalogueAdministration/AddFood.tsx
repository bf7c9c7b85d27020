import { useState } from 'react';
import { AddFoodSheet } from './AddFoodSheet';
import { AmberButton } from './AmberButton';

/** The way to a new food of the catalogue. */
export function AddFood() {
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <AmberButton isFilled label="+ افزودن ماده غذایی" onPress={() => setIsOpen(true)} />
      {isOpen && <AddFoodSheet onClose={() => setIsOpen(false)} />}
    </>
  );
}
