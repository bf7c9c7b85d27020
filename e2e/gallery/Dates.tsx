/*
 * Shows the Persian date pickers with limits, clearing, a time, an error and a disabled state. The
 * first three keep their value in state and repeat it in a `HeldValue`, which reveals exactly what
 * the picker passed to `onChange`.
 */
import { useState } from 'react';
import { PersianDatePicker, PersianDateTimePicker } from '@/design';
import { HeldValue } from './HeldValue';
import { Specimen, Specimens } from './Specimens';

export function Dates() {
  // Lies within the specimen's limits, which run from 1925-03-21 to 2007-03-20. All of these are
  // Gregorian dates.
  const [birthDate, setBirthDate] = useState('1995-03-20');
  const [testDate, setTestDate] = useState('');
  // An instant in UTC: 08:30 is 12:00 in Tehran, which is three and a half hours ahead.
  const [visit, setVisit] = useState('2026-03-21T08:30:00.000Z');
  return (
    <Specimens title="تاریخ و زمان">
      <Specimen name="تاریخ میان دو حد">
        <PersianDatePicker
          label="تاریخ تولد"
          value={birthDate}
          onChange={setBirthDate}
          min="1925-03-21"
          max="2007-03-20"
          maxError="برای استفاده از کروانتا باید دست‌کم ۱۸ سال داشته باشی."
          testID="birth-date"
        />
        <HeldValue>{birthDate}</HeldValue>
      </Specimen>
      <Specimen name="تاریخی که پاک می‌شود">
        <PersianDatePicker label="تاریخ آزمایش" value={testDate} onChange={setTestDate} allowClear testID="test-date" />
        <HeldValue>{testDate}</HeldValue>
      </Specimen>
      <Specimen name="تاریخ و زمان تهران">
        <PersianDateTimePicker label="زمان ویزیت" value={visit} onChange={setVisit} testID="visit" />
        <HeldValue>{visit}</HeldValue>
      </Specimen>
      <Specimen name="خطا و غیرفعال">
        <PersianDatePicker label="شروع برنامه" onChange={() => {}} error="روز شروع را انتخاب کن." />
        <PersianDatePicker label="پایان برنامه" value="2025-03-20" onChange={() => {}} disabled />
      </Specimen>
    </Specimens>
  );
}
