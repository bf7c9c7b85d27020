/*
 * Holds a draft Jalali date that the fields edit, and calls `onChange` with an ISO date only when
 * the draft is confirmed and within the limits, or with an empty string when it is cleared.
 * Opening the field refills the draft from `value`, so an abandoned choice doesn't come back.
 */
import { useState } from 'react';
import { AppIcon } from '../AppIcon';
import { korvantaTokens } from '../tokens';
import { candidateIsoDate, datePartsFromIso, formatPersianDateValue, isoDateInRange } from './jalaliDateChoices';
import { JalaliDateFields } from './JalaliDateFields';
import { PickerField } from './PickerField';

type PersianDatePickerProps = {
  /** An ISO calendar date, or the empty text for none. */
  value?: string;
  onChange: (isoDate: string) => void;
  label?: string;
  accessibilityLabel?: string;
  /** The first and the last date that may be chosen. */
  min?: string;
  max?: string;
  minError?: string;
  maxError?: string;
  error?: string;
  allowClear?: boolean;
  disabled?: boolean;
  testID?: string;
};

/**
 * Also the fallback when a limit is broken and the caller gave no `minError` or `maxError`.
 */
const NOT_A_DATE = 'تاریخ انتخاب‌شده معتبر نیست.';

/** Chosen in the Jalali calendar, held and handed on as an ISO date. */
export function PersianDatePicker({
  value,
  onChange,
  label,
  accessibilityLabel,
  min,
  max,
  minError,
  maxError,
  error,
  allowClear = false,
  disabled = false,
  testID = 'persian-date-picker',
}: PersianDatePickerProps) {
  const [workingDate, setWorkingDate] = useState(() => datePartsFromIso(value, { min, max }));

  // Returns null once the date has been handed on, otherwise the message that says why it was
  // refused.
  const confirm = () => {
    const isoDate = candidateIsoDate(workingDate);
    if (isoDate === null) return NOT_A_DATE;
    // ISO dates sort as text, so '2024-03-19' is before '2024-03-20'. The minimum is tested first
    // so that a date refused by the range check below can be reported with `maxError`. An empty
    // `min` sets no limit.
    if (min && isoDate < min) return minError || NOT_A_DATE;
    if (!isoDateInRange(isoDate, { min, max })) return maxError || NOT_A_DATE;
    onChange(isoDate);
    return null;
  };

  return (
    <PickerField
      label={label}
      accessibilityLabel={accessibilityLabel || label || 'انتخاب تاریخ'}
      accessibilityHint="برای انتخاب تاریخ باز می‌شود"
      placeholder="انتخاب تاریخ"
      newValueText="تاریخ جدید"
      valueText={formatPersianDateValue(value)}
      arrow={<AppIcon name="chevronDown" color={korvantaTokens.colors.aqua} size={20} />}
      error={error}
      allowClear={allowClear}
      disabled={disabled}
      testID={testID}
      onOpen={() => setWorkingDate(datePartsFromIso(value, { min, max }))}
      onClear={() => onChange('')}
      onConfirm={confirm}
    >
      <JalaliDateFields parts={workingDate} min={min} max={max} onChange={setWorkingDate} testID={testID} />
    </PickerField>
  );
}
