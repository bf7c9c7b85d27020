import { useState } from 'react';
import { AppIcon } from '../AppIcon';
import { korvantaTokens } from '../../tokens';
import { candidateIsoDate, datePartsFromIso, formatPersianDateValue, isoDateInRange } from './jalaliDateChoices';
import { JalaliDateFields } from './JalaliDateFields';
import { PickerField, type PickerProps } from './PickerField';

type PersianDatePickerProps = PickerProps & {
  /** Why a date before `min` or after `max` is refused. */
  minError?: string;
  maxError?: string;
  /** Where the sheet opens while nothing is chosen; by default at a bound, else today. */
  openingDate?: string;
};

const NOT_A_DATE = 'تاریخ انتخاب‌شده معتبر نیست.';

/** Chosen in the Jalali calendar, held and handed on as an ISO date. */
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
