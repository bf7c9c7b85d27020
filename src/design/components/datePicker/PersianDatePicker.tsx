import { useState } from 'react';
import { AppIcon } from '../AppIcon';
import { korvantaTokens } from '../../tokens';
import { candidateIsoDate, datePartsFromIso, formatPersianDateValue, isoDateInRange } from './jalaliDateChoices';
import { JalaliDateFields } from './JalaliDateFields';
import { PickerField, type PickerProps } from './PickerField';

type PersianDatePickerProps = PickerProps & {
  /** The errors for a date before `min` and for one after `max`. */
  minError?: string;
  maxError?: string;
  /** The date at which the sheet opens while there is no value; by default `min`, else `max`, else today. */
  openingDate?: string;
};

const NOT_A_DATE = 'تاریخ انتخاب‌شده معتبر نیست.';

/** Picks a date in the Jalali calendar; `value` and `onChange` use ISO dates. */
export function PersianDatePicker({
  value,
  accessibilityLabel,
  min,
  max,
  minError,
  maxError,
  openingDate,
  testID = 'persian-date-picker',
  ...field
}: PersianDatePickerProps) {
  const [workingDate, setWorkingDate] = useState(() => datePartsFromIso(value || openingDate, { min, max }));

  const confirm = () => {
    const isoDate = candidateIsoDate(workingDate);
    if (isoDate === null) return NOT_A_DATE;
    if (min && isoDate < min) return minError || NOT_A_DATE;
    if (!isoDateInRange(isoDate, { min, max })) return maxError || NOT_A_DATE;
    field.onChange(isoDate);
    return null;
  };

  return (
    <PickerField
      {...field}
      accessibilityLabel={accessibilityLabel || field.label || 'انتخاب تاریخ'}
      accessibilityHint="برای انتخاب تاریخ باز می‌شود"
      placeholder="انتخاب تاریخ"
      newValueText="تاریخ جدید"
      valueText={formatPersianDateValue(value)}
      arrow={<AppIcon name="chevronDown" color={korvantaTokens.colors.aqua} size={20} />}
      testID={testID}
      onOpen={() => setWorkingDate(datePartsFromIso(value || openingDate, { min, max }))}
      onConfirm={confirm}
    >
      <JalaliDateFields parts={workingDate} min={min} max={max} onChange={setWorkingDate} testID={testID} />
    </PickerField>
  );
}
