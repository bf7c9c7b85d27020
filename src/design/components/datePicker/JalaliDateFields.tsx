/*
 * Shows a Jalali date as three rows of choices: day, month and year. It holds no state: a
 * selection is merged into the given `parts` and reported as a whole date, and the row moves only
 * when the parent passes the new `parts` back.
 */
import { type JalaliDateParts, PERSIAN_MONTH_NAMES_FA } from '@/core/calendar/tehranTime';
import { ChoiceRow, type ChoiceRowProps } from './ChoiceRow';
import {
  candidateIsoDate,
  formatPersianLabelNumber,
  isoDateInRange,
  type JalaliDateField,
  optionValues,
  withDateField,
} from './jalaliDateChoices';

type JalaliDateFieldsProps = {
  parts: JalaliDateParts;
  /** ISO calendar dates, both inclusive. */
  min?: string;
  max?: string;
  onChange: (parts: JalaliDateParts) => void;
  testID: string;
};

type FieldRow = Pick<ChoiceRowProps, 'label' | 'choiceWidth' | 'mostChoices' | 'textOf'> & { field: JalaliDateField };

/**
 * Month values count from 1, so month 1 takes the name at index 0.
 */
const fields: FieldRow[] = [
  { field: 'day', label: 'روز', choiceWidth: 52, mostChoices: 31, textOf: formatPersianLabelNumber },
  { field: 'month', label: 'ماه', choiceWidth: 92, textOf: (month) => PERSIAN_MONTH_NAMES_FA[month - 1] ?? '' },
  { field: 'year', label: 'سال', choiceWidth: 68, textOf: formatPersianLabelNumber },
];

export function JalaliDateFields({ parts, min, max, onChange, testID }: JalaliDateFieldsProps) {
  return fields.map(({ field, ...row }) => (
    <ChoiceRow
      {...row}
      key={field}
      values={optionValues(field, parts, { min, max })}
      selectedValue={parts[field]}
      isDisabled={(value) => {
        // Judges the whole date that the choice would lead to, not the value alone. With `min`
        // 2000-01-01, which is 11 Dey 1378, and that date selected, day 10 is disabled and day 12
        // is not.
        const isoDate = candidateIsoDate(withDateField(parts, field, value));
        return isoDate === null || !isoDateInRange(isoDate, { min, max });
      }}
      onSelect={(value) => onChange(withDateField(parts, field, value))}
      testID={`${testID}-option-${field}`}
    />
  ));
}
