import { onboarding } from '@/core/translations/fa/onboarding';
import { PersianDatePicker } from '@/design';
import { type PickerProps } from '@/design/components/datePicker/PickerField';
import { getProfileBirthDateBounds } from '../answers/profileValidation';

const { birthDateOutOfRange, birthDateUnder18 } = onboarding.validation;

/** Limits the birth date to the ages that Korvanta allows, and opens at an age of about 30. */
export function BirthDatePicker(props: Omit<PickerProps, 'min' | 'max'>) {
  const { min, max } = getProfileBirthDateBounds(new Date());
  return (
    <PersianDatePicker
      {...props}
      max={max}
      maxError={birthDateUnder18}
      min={min}
      minError={birthDateOutOfRange}
      openingDate={`${Number(max.slice(0, 4)) - 12}-03-21`}
    />
  );
}
