/*
 * Keeps a draft of year, month, day, hour and minute while the sheet is open, and hands it to the
 * caller only on confirmation. `PickerField` drives the order: it calls `onOpen`, which refills
 * the draft from `value`; the date fields and the two rows of times then replace their parts of
 * it; and `onConfirm` turns it into a timestamp or refuses it. The date fields get the limits as
 * Tehran dates only, so a limit's time of day is checked at confirmation.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { RTL_TEXT } from '../../text/direction';
import { formatPersianNumber } from '../../text/persianNumber';
import { korvantaTokens } from '../../tokens';
import { AppIcon } from '../AppIcon';
import { ChoiceRow } from './ChoiceRow';
import { formatPersianLabelNumber } from './jalaliDateChoices';
import { JalaliDateFields } from './JalaliDateFields';
import { PickerField, type PickerProps } from './PickerField';
import {
  chosenTimestamp,
  dateTimePartsFromIso,
  formatPersianDateTimeValue,
  timestampBoundaryToDate,
  timestampInRange,
} from './tehranDateTimeChoices';

const NOT_A_TIME = 'زمان انتخاب‌شده معتبر نیست.';

/** Picks a date and time in the Jalali calendar and Tehran time; `value` and `onChange` use ISO timestamps in UTC. */
export function PersianDateTimePicker({
  value,
  accessibilityLabel,
  min,
  max,
  testID = 'persian-datetime-picker',
  ...field
}: PickerProps) {
  // The initializer runs only on the first render. A later `value` reaches the draft when the
  // sheet opens, which also drops whatever a cancelled choice left behind.
  const [choice, setChoice] = useState(() => dateTimePartsFromIso(value, { min, max }));

  const confirm = () => {
    const timestamp = chosenTimestamp(choice);
    // The limits are compared as instants and are inclusive. With a `min` of 2024-03-20T08:30:00Z,
    // which is noon in Tehran, 12:00 on that day passes and 11:59 is refused, although the date
    // itself is within the limits.
    if (timestamp === null || !timestampInRange(timestamp, { min, max })) return NOT_A_TIME;
    field.onChange(timestamp);
    return null;
  };

  return (
    <PickerField
      {...field}
      accessibilityLabel={accessibilityLabel || field.label || 'انتخاب زمان'}
      accessibilityHint="برای انتخاب تاریخ و زمان باز می‌شود"
      placeholder="انتخاب تاریخ و زمان"
      newValueText="زمان جدید"
      valueText={formatPersianDateTimeValue(value)}
      arrow={<AppIcon color={colors.aqua} name="chevronDown" />}
      testID={testID}
      onOpen={() => setChoice(dateTimePartsFromIso(value, { min, max }))}
      onConfirm={confirm}
    >
      <JalaliDateFields
        parts={choice}
        min={timestampBoundaryToDate(min)}
        max={timestampBoundaryToDate(max)}
        onChange={({ year, month, day }) => setChoice({ ...choice, year, month, day })}
        testID={testID}
      />
      <TimeOptions
        part="hour"
        value={choice.hour}
        onChange={(hour) => setChoice({ ...choice, hour })}
        testID={testID}
      />
      <TimeOptions
        part="minute"
        value={choice.minute}
        onChange={(minute) => setChoice({ ...choice, minute })}
        testID={testID}
      />
    </PickerField>
  );
}

const timeParts = {
  hour: { label: 'ساعت', values: Array.from({ length: 24 }, (_, hour) => hour) },
  minute: { label: 'دقیقه', values: Array.from({ length: 60 }, (_, minute) => minute) },
};

/**
 * Pads to two places, so 5 is shown as ۰۵; the spoken text is formatted separately.
 */
const twoDigits = (value: number) => formatPersianLabelNumber(value, 2);

type TimeOptionsProps = {
  part: keyof typeof timeParts;
  value: number;
  onChange: (value: number) => void;
  testID: string;
};

function TimeOptions({ part, value, onChange, testID }: TimeOptionsProps) {
  const { label, values } = timeParts[part];
  return (
    <>
      <ChoiceRow
        label={label}
        values={values}
        selectedValue={value}
        choiceWidth={52}
        textOf={twoDigits}
        spokenTextOf={formatPersianNumber}
        onSelect={onChange}
        testID={`${testID}-option-${part}`}
      />
      <Text accessibilityLabel={`${label} انتخاب‌شده`} style={styles.chosen}>
        {twoDigits(value)}
      </Text>
    </>
  );
}

/**
 * The components above can use these because they read them while rendering, after the module has
 * run.
 */
const { colors, typography } = korvantaTokens;

const styles = StyleSheet.create({
  chosen: {
    ...RTL_TEXT,
    color: colors.muted,
    fontFamily: typography.fontFamily.bodyPersian,
    fontSize: typography.fontSize.xs,
  },
});
